import { expect, it, onTestFinished, vi } from 'vitest'
import { effectScope } from 'vue'
import { announce } from '@/_core/kernel/events'
import { NetworkService } from '@/_core/network/network-service'
import { createReaders } from './feed.readers'
import { useFeed } from './use-feed'

const none = { read: async () => [], keyOf: () => undefined }
vi.mock('./feed.readers', () => ({
  createReaders: vi.fn(() => ({ events: none, news: none, social: none, program: none })),
}))
vi.mock('@/_core/navigation/entry-data', () => ({ entryData: () => undefined }))

it('takes in each network that comes, those that come together at once, and begins anew for no other reason', async () => {
  vi.useFakeTimers()
  const readable = [501]
  let known = Promise.resolve()
  NetworkService.replace({ getReadableNetworksId: () => readable, whenKnown: () => known })
  const screen = effectScope()
  onTestFinished(() => {
    screen.stop()
    vi.useRealTimers()
  })
  screen.run(useFeed)

  async function loadsAfter(time: number, ...networks: number[]) {
    vi.mocked(createReaders).mockClear()
    for (const network of networks) {
      if (!readable.includes(network)) readable.push(network)
      announce('social:instance:permission:loaded', { isBootstrap: true })
      await vi.advanceTimersByTimeAsync(time)
    }
    return vi.mocked(createReaders).mock.calls.length
  }
  expect(await loadsAfter(0, 501)).toBe(0)
  expect(await loadsAfter(0, 502)).toBe(1)
  // One of them never tells.
  known = new Promise(() => {})
  expect(await loadsAfter(2000, 503, 504, 505)).toBe(1)
  expect(await loadsAfter(6000, 506)).toBe(1)
  known = Promise.resolve()
  // An invitation to more of one that was there before reads it anew, once for a screen.
  for (const loads of [1, 0]) {
    announce('social:instance:released', { isBootstrap: false })
    expect(await loadsAfter(0, 506)).toBe(loads)
  }
})
