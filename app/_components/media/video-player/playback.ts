/** The playback state of a video, which survives a reload. The parent component can share it. */
export interface PlaybackState {
  /** Whether the video is playing or should start by itself. */
  autoplay: boolean
  /** The position in the video, in seconds. */
  currentTime: number
  ended: boolean
  paused: boolean
  /** The volume, from 0 (silent) to 1. */
  volume: number
}

export const initialPlayback: PlaybackState = {
  autoplay: false,
  currentTime: 0,
  ended: false,
  paused: false,
  volume: 1,
}

/** The state of the error message that the player shows to the user. */
export interface Notice {
  hasError: boolean
  /** Seconds until the next reload, if one is scheduled. */
  secondsLeft?: number
}

/** The functions of a video player that `createPlayback` needs. Tests pass a fake player. */
export interface PlayerPort {
  currentTime(): number
  volume(): number
  errorCode(): number | undefined
  /** Loads the video again and continues at `currentTime`. Plays only if `autoplay` is true. */
  load(state: Readonly<PlaybackState>): void
}

interface PlaybackOptions {
  isOnline(): boolean
  isStream: boolean
}

/** The error codes of media elements (`MediaError`). */
const networkError = 2
const sourceError = 4
const secondsBeforeReload = 20
const minImmediateReloadInterval = 5000

/**
 * Reloads a video that fails or stalls, and continues where it was. At most one reload is scheduled at a
 * time: scheduling another one replaces it.
 */
export function createPlayback(
  player: PlayerPort,
  state: PlaybackState,
  notice: Notice,
  { isOnline, isStream }: PlaybackOptions,
) {
  let countdown: ReturnType<typeof setInterval> | undefined
  let isStuck = false
  let wasOpened = false
  let isOutdated = false
  let lastImmediateReload = -Infinity

  function stopCountdown() {
    clearInterval(countdown)
    notice.secondsLeft = undefined
  }

  function clearProblem() {
    stopCountdown()
    isStuck = false
    notice.hasError = false
  }

  function load() {
    stopCountdown()
    isOutdated = false
    player.load(state)
  }

  function scheduleReload() {
    stopCountdown()
    isStuck = true
    // While offline, don't schedule a reload: `reconnect` does it later.
    if (isOnline()) countDown(secondsBeforeReload)
  }

  function countDown(seconds: number) {
    notice.secondsLeft = seconds
    countdown = setInterval(() => {
      seconds -= 1
      notice.secondsLeft = seconds
      if (seconds > 0) return
      notice.hasError = true
      load()
    }, 1000)
  }

  function handleError() {
    // The player reports a source that cannot be opened only after the user has tapped play. So start the
    // video once a reload succeeds.
    if (!wasOpened && player.errorCode() === sourceError) state.autoplay = true
    const isTemporary = isStream || player.errorCode() === networkError
    const canReloadNow = Date.now() - lastImmediateReload > minImmediateReloadInterval
    if (isTemporary && canReloadNow && isOnline()) {
      lastImmediateReload = Date.now()
      return load()
    }
    notice.hasError = true
    scheduleReload()
  }

  /** Schedules a reload, unless the video is paused and nobody is waiting for it. */
  const scheduleReloadIfPlaying = () => void (state.autoplay && scheduleReload())

  /**
   * Handles the event that the player has run out of data. If the video's URL is outdated, no more data would
   * come, so reloads the video at once.
   */
  function handleWaiting() {
    if (!isOutdated || !state.autoplay || !isOnline()) return scheduleReloadIfPlaying()
    state.currentTime = player.currentTime()
    load()
  }

  return {
    /** The handlers for the player's events, by event name. */
    on: {
      loadedmetadata: () => void (wasOpened = true),
      canplay: clearProblem,
      canplaythrough: clearProblem,
      playing: clearProblem,
      stalled: scheduleReloadIfPlaying,
      waiting: handleWaiting,
      /**
       * The player has stopped using one of the qualities of a stream. Schedule a reload, in case the video
       * gets stuck.
       */
      excludeplaylist: scheduleReloadIfPlaying,
      /**
       * While data still arrives, the stuck video may recover, so wait another 20 seconds before the reload.
       */
      progress: () => void (isStuck && !notice.hasError && scheduleReloadIfPlaying()),
      error: handleError,
      play: () => void Object.assign(state, { autoplay: true, ended: false, paused: false }),
      pause() {
        // Browsers pause a video that fails. Ignore this, because the user has not paused it.
        if (notice.hasError) return
        Object.assign(state, { autoplay: false, paused: true })
        clearProblem()
      },
      ended: () => void Object.assign(state, { autoplay: false, ended: true, paused: true }),
      volumechange: () => void (state.volume = player.volume()),
      timeupdate() {
        const step = player.currentTime() - state.currentTime
        state.currentTime = player.currentTime()
        // Cancel the reload if the position advances: the video still plays from its buffer.
        if (isStuck && !notice.hasError && step > 0 && step < 1) clearProblem()
      },
    },
    load,
    /** Reloads and plays the video at once. Used by the "Retry" button. */
    retryAddPlayer() {
      clearProblem()
      state.autoplay = true
      load()
    },
    /**
     * Marks the video's URL as outdated, after the session has got a new token. The video plays on for as
     * long as it gets data.
     */
    markOutdated: () => void (isOutdated = true),
    /** Reloads a stuck video, once the device is online again or the session has a new token. */
    reconnect: () => void (isStuck && load()),
    end: stopCountdown,
  }
}

export type Playback = ReturnType<typeof createPlayback>
