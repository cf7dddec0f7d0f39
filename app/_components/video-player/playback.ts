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

/** What the user is told of a trouble. */
export interface Notice {
  hasError: boolean
  /** Until the next try; undefined when none is due. */
  secondsLeft?: number
}

/** What has to be known of the player. */
export interface PlayerPort {
  currentTime(): number
  volume(): number
  errorCode(): number | undefined
  /** Fetches the video anew and goes on at that time, playing or not. */
  load(state: Readonly<PlaybackState>): void
}

const retrySeconds = 20
/** A lost connection, by the numbers of media elements. */
const networkError = 2

/**
 * Keeps a video going, or brings it back to where it was. Whatever happens leads to one plan at most:
 * each new one takes the place of the one before.
 */
export function createPlayback(
  player: PlayerPort,
  state: PlaybackState,
  notice: Notice,
  { isOnline, isLive = false }: { isOnline(): boolean; isLive?: boolean },
) {
  let clock: ReturnType<typeof setInterval> | undefined
  let isStuck = false
  let lastQuickLoad = -Infinity

  function dropPlan() {
    clearInterval(clock)
    notice.secondsLeft = undefined
  }

  function goOn() {
    dropPlan()
    isStuck = false
    notice.hasError = false
  }

  function load() {
    dropPlan()
    player.load(state)
  }

  /** The user sees the seconds only while there is an error. Off line, `reconnect` takes over. */
  function loadLater() {
    dropPlan()
    isStuck = true
    if (!isOnline()) return
    let secondsLeft = (notice.secondsLeft = retrySeconds)
    clock = setInterval(() => {
      notice.secondsLeft = secondsLeft -= 1
      if (secondsLeft > 0) return
      notice.hasError = true
      load()
    }, 1000)
  }

  /** Nobody waits for a video that is paused. */
  const wait = () => void (state.autoplay && loadLater())

  function fail() {
    const isPassing = isLive || player.errorCode() === networkError
    const now = Date.now()
    if (isPassing && isOnline() && now - lastQuickLoad > 5000) {
      lastQuickLoad = now
      return load()
    }
    notice.hasError = true
    loadLater()
  }

  return {
    /** By the events of the player. */
    on: {
      canplay: goOn,
      canplaythrough: goOn,
      playing: goOn,
      play: () => void Object.assign(state, { autoplay: true, ended: false, paused: false }),
      pause: () => void Object.assign(state, { autoplay: false, paused: true }),
      ended: () => void Object.assign(state, { autoplay: false, ended: true, paused: true }),
      volumechange: () => void (state.volume = player.volume()),
      timeupdate() {
        const step = player.currentTime() - state.currentTime
        state.currentTime += step
        // What has been fetched may last until more comes.
        if (isStuck && step > 0 && step < 1) goOn()
      },
      stalled: wait,
      waiting: wait,
      error: fail,
    },
    load,
    /** The user does not want to wait. */
    tryAgain() {
      notice.hasError = false
      state.autoplay = true
      load()
    },
    /** The device is on line again. */
    reconnect: () => void (isStuck && load()),
    end: dropPlan,
  }
}
