// @vitest-environment jsdom
import { createApp, h, nextTick, reactive } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { announce } from '@/_core/kernel/events'
import { ErrorReports } from '@/_core/reports/error-reports'
import { usePlatform } from '../../../../platform/for-unit-tests'
import { fileRecord, heartRhythmVideo } from '../../../../platform/records/files'
import type { PlayerOptions } from './player'
import VideoPlayer from './video-player.vue'

/** The fake players, in the order in which the component created them. */
const players: ReturnType<typeof createFake>[] = []

function createFake(_: Element, { readSources }: PlayerOptions) {
  const listeners: [string, () => void][] = []
  const loads: { src: string; time: number }[] = []
  const now = { time: 0, isDisposed: false }
  return {
    now,
    loads,
    happen: (event: string) =>
      listeners.filter(([name]) => name === event).forEach(([, react]) => react()),
    handle: {
      on: (event: string, react: () => void) => listeners.push([event, react]),
      volume: () => 1,
      currentSrc: () => loads.at(-1)!.src,
      addRemoteTextTrack: () => undefined,
      isDisposed: () => now.isDisposed,
      isFullscreen: () => false,
      poster: vi.fn(),
      dispose: () => (now.isDisposed = true),
    },
    currentTime: () => now.time,
    volume: () => 1,
    errorCode: () => 4,
    load: ({ currentTime }: { currentTime: number }) =>
      loads.push({ src: readSources()[0]!.src, time: currentTime }),
  }
}
vi.mock('./player', () => ({
  prepare: async () => undefined,
  createPlayer(...inputs: Parameters<typeof createFake>) {
    players.push(createFake(...inputs))
    return players.at(-1)
  },
}))

const platform = usePlatform()
let app: ReturnType<typeof createApp>

function show(inputs: InstanceType<typeof VideoPlayer>['$props']) {
  app = createApp(() => h(VideoPlayer, inputs))
  app.mount(document.createElement('div'))
}
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  players.length = 0
})
afterEach(() => {
  app.unmount()
  vi.useRealTimers()
})

it('polls until a new video has been encoded, and stops when the component unmounts', async () => {
  const read = `GET /files/v1/${heartRhythmVideo}`
  const reads = () => platform.requestsTo(read).length
  const body = { ...fileRecord(heartRhythmVideo, 'a.mp4', 1), status: 'ENCODING' }
  platform.answer(read, { status: 200, body, times: 2 })
  show({ type: 'orvane', videoId: heartRhythmVideo })
  await expect.poll(() => vi.getTimerCount()).toBe(1)
  vi.advanceTimersByTime(10_000)
  await expect.poll(() => [reads(), vi.getTimerCount()]).toEqual([2, 1])
  app.unmount()
  await vi.advanceTimersByTimeAsync(10_000)

  show({ type: 'orvane', videoId: heartRhythmVideo })
  await expect.poll(() => vi.getTimerCount()).toBe(1)
  vi.advanceTimersByTime(10_000)
  await expect.poll(() => players).toHaveLength(1)
  expect(reads()).toBe(3)
})

it('starts another video from the beginning, and keeps playing when an equal URL is passed again', async () => {
  const url = (src: string) => ({ src, type: 'video/mp4' })
  const inputs = reactive({ type: 'external', url: url('https://x.org/a.mp4'), poster: '' })
  show(inputs)
  await expect.poll(() => players).toHaveLength(1)
  players[0]!.now.time = 7
  players[0]!.happen('timeupdate')

  inputs.url = url('https://x.org/a.mp4')
  inputs.poster = 'https://x.org/a.png'
  await nextTick()
  expect(players[0]!.handle.poster).toHaveBeenCalledWith('https://x.org/a.png')
  expect(players[0]!.now.isDisposed).toBe(false)

  inputs.url = url('https://x.org/b.mp4')
  await expect.poll(() => players).toHaveLength(2)
  expect(players[0]!.now.isDisposed).toBe(true)
  expect(players[1]!.loads).toEqual([{ src: 'https://x.org/b.mp4', time: 0 }])
})

it('reports the failure of a video without the token of the session', async () => {
  const notify = vi.fn()
  ErrorReports.replace({ notify })
  await platform.signIn()
  show({ type: 'orvane', videoId: heartRhythmVideo })
  await expect.poll(() => players).toHaveLength(1)
  expect(players[0]!.loads[0]!.src).toContain('access_token=')
  players[0]!.happen('error')
  expect(notify.mock.calls).toMatchObject([
    [{ metadata: { request: { error: 4, url: expect.stringMatching(/quality=720$/) } } }],
  ])
})

it('reloads a failed video as soon as the session has a new token', async () => {
  show({ type: 'orvane', videoId: heartRhythmVideo })
  await expect.poll(() => players).toHaveLength(1)
  players[0]!.happen('error')
  announce('authentication:refresh:update', { authentication: { access_token: 'new' } })
  expect(players[0]!.loads).toHaveLength(2)
})
