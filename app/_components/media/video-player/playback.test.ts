import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createPlayback, initialPlayback, type Notice } from './playback'

/** Starts playback on a fake player that has reached `time`, and records each reload in `player.loads`. */
function start({ time = 40, isStream = false } = {}) {
  const player = { time, code: undefined as number | undefined, loads: [] as object[] }
  const device = { isOnline: true }
  const state = { ...initialPlayback }
  const notice: Notice = { hasError: false }
  const playback = createPlayback(
    {
      currentTime: () => player.time,
      volume: () => 0.5,
      errorCode: () => player.code,
      load: ({ currentTime, autoplay }) => player.loads.push({ currentTime, autoplay }),
    },
    state,
    notice,
    { isOnline: () => device.isOnline, isStream },
  )
  const fail = (code: number) => {
    player.code = code
    playback.on.error()
  }
  playback.on.loadedmetadata()
  playback.on.play()
  playback.on.timeupdate()
  return { ...playback, player, device, state, notice, fail }
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())
const seconds = (count: number) => vi.advanceTimersByTime(count * 1000)

it('reloads a video 20 seconds after an error, at the same position, and hides the error once it can play', () => {
  const { fail, notice, player, on } = start()
  fail(4)
  // The browser itself pauses a video that fails. This must not count as a pause by the user.
  on.pause()
  expect(notice).toEqual({ hasError: true, secondsLeft: 20 })
  seconds(19)
  expect(notice.secondsLeft).toBe(1)
  expect(player.loads).toEqual([])
  seconds(1)
  expect(player.loads).toEqual([{ currentTime: 40, autoplay: true }])
  expect(notice).toEqual({ hasError: true, secondsLeft: undefined })
  on.canplay()
  expect(notice.hasError).toBe(false)
  seconds(60)
  expect(player.loads).toHaveLength(1)
})

it('reloads a video at once after a network error, but waits if the next error follows soon', () => {
  const { fail, notice, player } = start()
  fail(2)
  expect(player.loads).toEqual([{ currentTime: 40, autoplay: true }])
  expect(notice.hasError).toBe(false)
  seconds(1)
  fail(2)
  expect(player.loads).toHaveLength(1)
  expect(notice).toEqual({ hasError: true, secondsLeft: 20 })
})

it('reloads a video stream at once after any error', () => {
  const { fail, player } = start({ isStream: true })
  fail(4)
  expect(player.loads).toHaveLength(1)
})

it('reloads a video with an outdated URL as soon as it runs out of data, at its new position', () => {
  const { on, markOutdated, player } = start()
  on.pause()
  markOutdated()
  player.time = 70
  on.play()
  on.waiting()
  expect(player.loads).toEqual([{ currentTime: 70, autoplay: true }])
  on.waiting()
  expect(player.loads).toHaveLength(1)
})

it('reloads a video that failed while the device was offline only once it is online again', () => {
  const { fail, notice, player, device, reconnect } = start()
  device.isOnline = false
  fail(2)
  seconds(100)
  expect(player.loads).toEqual([])
  expect(notice).toEqual({ hasError: true, secondsLeft: undefined })
  device.isOnline = true
  reconnect()
  expect(player.loads).toEqual([{ currentTime: 40, autoplay: true }])
})

it.each<[string, (playing: ReturnType<typeof start>) => void, number]>([
  ['is reloaded after 20 seconds without any event', () => {}, 1],
  ['is not reloaded yet if it has stalled again meanwhile', ({ on }) => on.stalled(), 0],
  ['is not reloaded yet if some data has arrived meanwhile', ({ on }) => on.progress(), 0],
  ['is not reloaded if it can play again', ({ on }) => on.canplaythrough(), 0],
  ['is not reloaded if the user pauses it', ({ on }) => on.pause(), 0],
  ['is not reloaded if its component unmounts', ({ end }) => end(), 0],
  [
    'is not reloaded if it still plays from its buffer',
    ({ on, player }) => {
      player.time += 0.25
      on.timeupdate()
    },
    0,
  ],
])('a stalled video %s', (_, happen, loads) => {
  const playing = start()
  playing.on.stalled()
  expect(playing.notice.hasError).toBe(false)
  seconds(15)
  happen(playing)
  seconds(10)
  expect(playing.player.loads).toHaveLength(loads)
})

it('plays a reloaded video only if it was playing before, or if the user tapped "Retry"', () => {
  const { fail, on, player, notice, retryAddPlayer } = start()
  on.pause()
  on.stalled()
  seconds(30)
  expect(player.loads).toEqual([])
  fail(4)
  seconds(20)
  expect(player.loads).toEqual([{ currentTime: 40, autoplay: false }])
  fail(4)
  retryAddPlayer()
  expect(notice).toEqual({ hasError: false, secondsLeft: undefined })
  seconds(30)
  expect(player.loads.slice(1)).toEqual([{ currentTime: 40, autoplay: true }])
})

it('reloads a stream that is still stuck 20 seconds after the player stopped using one of its qualities', () => {
  const { notice, player, on } = start({ isStream: true })
  on.excludeplaylist()
  expect(notice.hasError).toBe(false)
  seconds(20)
  expect(player.loads).toEqual([{ currentTime: 40, autoplay: true }])
})
