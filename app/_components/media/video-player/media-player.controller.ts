import { onMounted, reactive, watch } from 'vue'
import { Connection } from '@/_core/device/connection'
import { locale } from '@/_core/i18n/dates'
import { listen } from '@/_core/kernel/events'
import { useLifetime } from '@/_core/kernel/lifetime'
import { Authentication } from '@/_core/session/authentication'
import { fetchPlayer } from './fetch-player'
import { moveControls } from './move-controls'
import { createPlayback, type Notice, type Playback, type PlaybackState } from './playback'
import type { Player, PlayerHandle } from './player'
import { reportFailure } from './report-failure'
import { addSubtitles } from './subtitles'
import { freshStream, isStream, storedStill, storedVideo, type VideoSource } from './video-sources'

export interface MediaPlayerInputs {
  state: PlaybackState
  /** The file id of a video that is stored on the platform. Any other video is played from `sources`. */
  videoId?: number
  sources: VideoSource[]
  poster?: string
  isPlaying: boolean
  controls?: string
  /** Logs the player's events to the console. */
  debug: boolean
}

/** Creates a player on mount and disposes of it on unmount. Calls `onPlayer` in both cases. */
export function MediaPlayerController(
  inputs: MediaPlayerInputs,
  container: () => Element,
  onPlayer: (handle?: PlayerHandle) => void,
) {
  const { state, videoId, sources, controls, debug } = inputs
  const hasStream = sources.some(isStream)
  const { isOnline } = Connection()
  const life = useLifetime()
  const notice: Notice = reactive({ hasError: false, secondsLeft: undefined })
  let playback: Playback | undefined

  const poster = () => inputs.poster || (videoId ? storedStill(videoId) : undefined)

  function readSources(isRetry?: boolean) {
    if (videoId) return storedVideo(videoId, inputs.poster)
    return hasStream && isRetry ? sources.map(freshStream) : sources
  }

  async function start() {
    const options = { readSources, poster: poster(), language: locale.value, debug }
    const playerModule = await fetchPlayer(life, options, videoId)
    if (!playerModule || life.isOver) return

    const player = playerModule.createPlayer(container(), options)
    const { handle } = player
    playback = createPlayback(player, state, notice, { isOnline, isStream: hasStream })
    connectPlayer(player, playback)
    playback.load()
    onPlayer(handle)
    life.onEnd(() => {
      playback?.end()
      handle.dispose()
      onPlayer(undefined)
    })
  }

  function connectPlayer({ handle, errorCode }: Player, { on }: Playback) {
    handle.volume(state.volume)
    handle.on('error', () => {
      reportFailure(errorCode(), handle.currentSrc())
      // The video may have failed because the session's token in its URL has expired, so check the session.
      Authentication().check()
    })
    for (const [event, react] of Object.entries(on)) handle.on(event, react)
    if (videoId) void addSubtitles(handle, videoId)
    moveControls(handle, controls)
  }

  state.autoplay = inputs.isPlaying
  onMounted(start)
  watch(isOnline, (isOnline) => isOnline && playback?.reconnect())
  listen('authentication:refresh:update', () => {
    if (videoId) playback?.markOutdated()
    playback?.reconnect()
  })

  return { notice, poster, retryAddPlayer: () => playback?.retryAddPlayer() }
}
