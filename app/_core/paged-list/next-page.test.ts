// @vitest-environment jsdom
import { createApp } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { mockIntersectionObserver } from '../ui/intersection-observer.testing'
import NextPage from './next-page.vue'
import { usePagedList } from './paged-list'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** Mounts `NextPage` below an endless list, whose pages take 10 ms to load. */
function show(isInView: () => boolean) {
  const sight = mockIntersectionObserver(isInView)
  const read = vi.fn(async (page: number) => {
    await new Promise((resolve) => setTimeout(resolve, 10))
    return [{ id: page }]
  })
  const app = createApp(NextPage, { list: usePagedList(read) })
  app.mount(document.createElement('div'))
  return { app, read, sight }
}

it('loads pages more slowly if they never fill the screen, and stops when the list is closed', async () => {
  const { app, read } = show(() => true)
  await vi.advanceTimersByTimeAsync(200)
  expect(read).toHaveBeenCalledTimes(5)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(read).toHaveBeenCalledTimes(10)
  app.unmount()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(read).toHaveBeenCalledTimes(10)
})

it('loads pages without a delay while the user scrolls through many of them', async () => {
  let isNear = false
  const { read, sight } = show(() => isNear)
  for (let page = 1; page <= 12; page++) {
    isNear = true
    sight.look()
    await vi.advanceTimersByTimeAsync(5)
    expect(read).toHaveBeenCalledTimes(page)
    isNear = false
    await vi.advanceTimersByTimeAsync(20)
  }
})

it('loads pages without a delay if the user always stays at the end of a growing list', async () => {
  const { read } = show(() => true)
  const height = () => read.mock.calls.length * 100
  vi.spyOn(HTMLElement.prototype, 'offsetTop', 'get').mockImplementation(height)
  await vi.advanceTimersByTimeAsync(200)
  expect(read.mock.calls.length).toBeGreaterThan(15)
})
