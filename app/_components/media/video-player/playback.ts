/** What outlives every trouble with the player, and a caller may share. */
export interface PlaybackState {
  /** Whether it plays, or is to. */
  autoplay: boolean
  /** In seconds. */
  currentTime: number
  ended: boolean
  paused: boolean
  /** From 0 to 1. */
  volume: number
}

export const freshPlayback: PlaybackState = {
  autoplay: false,
  currentTime: 0,
  ended: false,
  paused: false,
  volume: 1,
}

/** What the user is told. */
export interface Notice {
  hasError: boolean
  /** Until the next try, when one is due. */
  secondsLeft?: number
}

/** What has to be known of the player, and done with it. */
export interface PlayerPort {
  currentTime(): number
  volume(): number
  errorCode(): number | undefined
  /** Fetches the video anew and goes on at the state's time, playing or not. */
  load(state: Readonly<PlaybackState>): void
}

interface Surroundings {
  isOnline(): boolean
  isStream: boolean
}

/** As media elements count their errors. */
const networkError = 2
const sourceError = 4
const patience = 20
const quickLoadsApart = 5000

/**
 * Keeps a video going, or brings it back to where it was. There is one plan at a time, to fetch it anew
 * when the clock has run down: each new one takes the place of the one before.
 */
export function createPlayback(
  player: PlayerPort,
  state: PlaybackState,
  notice: Notice,
  { isOnline, isStream }: Surroundings,
) {
  let clock: ReturnType<typeof setInterval> | undefined
  let isStuck = false
  let wasOpened = false
  let isOutdated = false
  let lastQuickLoad = -Infinity

  function stopClock() {
    clearInterval(clock)
    notice.secondsLeft = undefined
  }

  function goOn() {
    stopClock()
    isStuck = false
    notice.hasError = false
  }

  function load() {
    stopClock()
    isOutdated = false
    player.load(state)
  }

  function loadLater() {
    stopClock()
    isStuck = true
    // Else `reconnect` will do it.
    if (isOnline()) countDown(patience)
  }

  function countDown(seconds: number) {
    notice.secondsLeft = seconds
    clock = setInterval(() => {
      seconds -= 1
      notice.secondsLeft = seconds
      if (seconds > 0) return
      notice.hasError = true
      load()
    }, 1000)
  }

  function handleError() {
    // That it cannot be opened is told only to who taps it, and that tap was meant to start it.
    if (!wasOpened && player.errorCode() === sourceError) state.autoplay = true
    const isPassing = isStream || player.errorCode() === networkError
    const isFirst = Date.now() - lastQuickLoad > quickLoadsApart
    if (isPassing && isFirst && isOnline()) {
      lastQuickLoad = Date.now()
      return load()
    }
    notice.hasError = true
    loadLater()
  }

  /** Nobody waits for a video that does not play. */
  const wait = () => void (state.autoplay && loadLater())

  /** What its address no longer gives would not come, wherever the user has moved it. */
  function handleWaiting() {
    if (!isOutdated || !state.autoplay || !isOnline()) return wait()
    state.currentTime = player.currentTime()
    load()
  }

  return {
    /** What follows on the events of the player. */
    on: {
      loadedmetadata: () => void (wasOpened = true),
      canplay: goOn,
      canplaythrough: goOn,
      playing: goOn,
      stalled: wait,
      waiting: handleWaiting,
      /** The player has given up one of the qualities of a stream. */
      excludeplaylist: wait,
      /** A slow connection is none that is lost. */
      progress: () => void (isStuck && !notice.hasError && wait()),
      error: handleError,
      play: () => void Object.assign(state, { autoplay: true, ended: false, paused: false }),
      pause() {
        // Browsers stop a video that fails, but nobody has asked for it.
        if (notice.hasError) return
        Object.assign(state, { autoplay: false, paused: true })
        goOn()
      },
      ended: () => void Object.assign(state, { autoplay: false, ended: true, paused: true }),
      volumechange: () => void (state.volume = player.volume()),
      timeupdate() {
        const step = player.currentTime() - state.currentTime
        state.currentTime = player.currentTime()
        // It still plays from what it has.
        if (isStuck && !notice.hasError && step > 0 && step < 1) goOn()
      },
    },
    load,
    /** The user does not want to wait. */
    retryAddPlayer() {
      goOn()
      state.autoplay = true
      load()
    },
    /** The token in its address has been exchanged. What plays may well play on. */
    outdate: () => void (isOutdated = true),
    /** The device is on line again. */
    reconnect: () => void (isStuck && load()),
    end: stopClock,
  }
}

export type Playback = ReturnType<typeof createPlayback>
