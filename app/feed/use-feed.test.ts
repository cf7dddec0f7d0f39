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
vi.mock('@/_core/navigation/entry-data', () => ({ entryData: () => undefined }))

it('reloads only for new networks and an invitation, and once for networks that arrive together', async () => {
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
  // One of the networks never responds.
  known = new Promise(() => {})
  expect(await loadsAfter(2000, 503, 504, 505)).toBe(1)
  expect(await loadsAfter(6000, 506)).toBe(1)
  known = Promise.resolve()
  // An invitation may open more of a known network, so it reloads the feed, but only once per screen.
  for (const loads of [1, 0]) {
    announce('social:instance:released', { isBootstrap: false })
    expect(await loadsAfter(0, 506)).toBe(loads)
  }
})

describe('a network that arrives late', () => {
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
  const tellOfNetwork = () => {
    readable.push(502)
    announce('social:instance:permission:loaded', { isBootstrap: true })
  }
  const settle = () => new Promise((resolve) => setTimeout(resolve, 50))

  it('adds its entries to the feed, which is never empty meanwhile', async () => {
    const seen = await openFeed()
    read = async () => ['a', 'b', 'c']
    tellOfNetwork()
    await expect.poll(() => seen).toEqual(['a b c'])
  })

  it('adds its entries even if a source without rows fails', async () => {
    const seen = await openFeed()
    events = { ...none, read: () => Promise.reject(new HttpFailure('', {} as never, 503)) }
    read = async () => ['a', 'b', 'c']
    tellOfNetwork()
    await expect.poll(() => seen).toEqual(['a b c'])
  })

  it('removes no rows if a source fails or the user has scrolled', async () => {
    const seen = await openFeed()
    read = () => Promise.reject(new HttpFailure('', {} as never, 503))
    tellOfNetwork()
    await settle()
    read = async () => {
      isAtTop = false
      return ['c']
    }
    tellOfNetwork()
    await settle()
    expect(seen).toEqual([])

    // An invitation reloads the feed in any case.
    announce('social:instance:released', { isBootstrap: false })
    await expect.poll(() => seen).toEqual(['', 'c'])
  })

  it('does not bring back an entry that was deleted during the reload', async () => {
    const seen = await openFeed()
    read = async () => {
      read = async () => ['b', 'c']
      await settle()
      announce('network:entries:destroy', entry('a'))
      return ['a', 'b', 'c']
    }
    tellOfNetwork()
    await expect.poll(() => seen).toEqual(['b', 'b c'])
  })
})
