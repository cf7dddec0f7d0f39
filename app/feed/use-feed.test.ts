import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { effectScope, watch } from 'vue'
import type { NetworkEntry } from '@/_core/data/social/types'
import { HttpFailure } from '@/_core/http/request'
import { announce } from '@/_core/kernel/events'
import { NetworkService } from '@/_core/network/network-service'
import { createReaders } from './feed.readers'
import type { Readers } from './merge/merge'
import { useFeed } from './use-feed'

const none = { read: async () => [], keyOf: () => undefined }
vi.mock('./feed.readers', () => ({
  createReaders: vi.fn(() => ({ events: none, news: none, social: none, program: none })),
}))
vi.mock('@/_core/navigation/guard-result', () => ({ guardResult: () => undefined }))

it('reloads the feed only for new networks and invitations, and only once for networks that load together', async () => {
  vi.useFakeTimers()
  const readable = [501]
  let known = Promise.resolve()
  NetworkService.replace({ getReadableNetworksId: () => readable, whenKnown: () => known })
  const screen = effectScope()
  onTestFinished(() => {
    screen.stop()
    vi.useRealTimers()
  })
  screen.run(() => useFeed(async () => true))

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
  // The list of networks never becomes complete, because the request for one of them gets no response.
  known = new Promise(() => {})
  expect(await loadsAfter(2000, 503, 504, 505)).toBe(1)
  expect(await loadsAfter(6000, 506)).toBe(1)
  known = Promise.resolve()
  // An invitation can give access to more content of a known network, so the first one always reloads the
  // feed. The second one reloads it only if there are new networks.
  for (const loads of [1, 0]) {
    announce('social:instance:released', { isBootstrap: false })
    expect(await loadsAfter(0, 506)).toBe(loads)
  }
})

it.each([
  ['offers a retry if its content cannot be loaded now', 503, true],
  ['offers no retry if the user may not see any content', 403, false],
])('an empty feed %s', async (_, status, hasFailed) => {
  const read = () => Promise.reject(new HttpFailure('', {} as never, status))
  vi.mocked(createReaders).mockReturnValueOnce({
    ...{ events: none, social: none, program: none },
    news: { ...none, read },
  })
  const screen = effectScope()
  onTestFinished(() => screen.stop())
  const list = screen.run(() => useFeed(async () => true))!
  await expect.poll(() => list.hasEnded).toBe(true)
  expect(list.hasFailed).toBe(hasFailed)
})

describe('update of the home feed when a network has loaded late', () => {
  const entry = (token: string) => ({ token, instancesId: 501, instancesThreadsToken: token })
  const readable = [501]
  let read: () => Promise<string[]>
  let isAtTop: boolean
  let events: object

  async function openFeed() {
    readable.splice(1)
    isAtTop = true
    events = none
    read = async () => ['a', 'b']
    vi.mocked(createReaders).mockImplementation(() => {
      const first = read().then((tokens) => tokens.map(entry) as never as NetworkEntry[])
      first.catch(() => undefined)
      const social = { keyOf: ({ token }: NetworkEntry) => token, read: () => first }
      return { events, news: none, social, program: none } as Readers
    })
    NetworkService.replace({ getReadableNetworksId: () => readable, whenKnown: async () => {} })
    const screen = effectScope()
    onTestFinished(() => screen.stop())
    const list = screen.run(() => useFeed(async () => isAtTop))!
    const rows = () => list.feed.map(({ record }) => (record as NetworkEntry).token).join(' ')
    await expect.poll(() => list.hasEnded && rows()).toBe('a b')
    const seen: string[] = []
    screen.run(() => watch(rows, (rows) => seen.push(rows), { flush: 'sync' }))
    return seen
  }
  const addNetwork = () => {
    readable.push(502)
    announce('social:instance:permission:loaded', { isBootstrap: true })
  }
  const settle = () => new Promise((resolve) => setTimeout(resolve, 50))

  it('adds the entries of a new network to the feed without emptying it in between', async () => {
    const seen = await openFeed()
    read = async () => ['a', 'b', 'c']
    addNetwork()
    await expect.poll(() => seen).toEqual(['a b c'])
  })

  it('adds the entries of a new network even if the events, of which the feed has none, cannot be loaded', async () => {
    const seen = await openFeed()
    events = { ...none, read: () => Promise.reject(new HttpFailure('', {} as never, 503)) }
    read = async () => ['a', 'b', 'c']
    addNetwork()
    await expect.poll(() => seen).toEqual(['a b c'])
  })

  it('does not add the entries of a new network to the feed if a request fails or the user has scrolled', async () => {
    const seen = await openFeed()
    read = () => Promise.reject(new HttpFailure('', {} as never, 503))
    addNetwork()
    await settle()
    read = async () => {
      isAtTop = false
      return ['c']
    }
    addNetwork()
    await settle()
    expect(seen).toEqual([])

    // An invitation reloads the feed even if the user has scrolled.
    announce('social:instance:released', { isBootstrap: false })
    await expect.poll(() => seen).toEqual(['', 'c'])
  })

  it('does not show an entry again that the user has deleted while the feed was reloading', async () => {
    const seen = await openFeed()
    read = async () => {
      read = async () => ['b', 'c']
      await settle()
      announce('network:entries:destroy', entry('a'))
      return ['a', 'b', 'c']
    }
    addNetwork()
    await expect.poll(() => seen).toEqual(['b', 'b c'])
  })
})
