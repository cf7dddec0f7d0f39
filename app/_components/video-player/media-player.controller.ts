import { onMounted, reactive, watch } from 'vue'
import { Connection } from '@/_core/device/connection'
import { Files } from '@/_core/files/files'
import { locale } from '@/_core/i18n/dates'
import { useLifetime } from '@/_core/kernel/lifetime'
import { createPlayback, type Notice, type PlaybackState } from './playback'
import type { PlayerHandle, PlayerOptions } from './player'
import { reportFailure } from './report-failure'
import { addSubtitles } from './subtitles'
import { freshStream, isStream, storedStill, storedVideo, type VideoSource } from './video-sources'

export interface MediaPlayerInputs {
  state: PlaybackState
  /** Of a stored video; others have sources. */
  videoId?: number
  sources: VideoSource[]
  poster?: string
  isPlaying: boolean
  controls?: string
  isLogged: boolean
}

/** Until what is missing is asked for again, in milliseconds. */
const pause = 10_000

export function MediaPlayerController(
  inputs: MediaPlayerInputs,
  place: () => Element,
  onPlayer: (handle?: PlayerHandle) => void,
) {
  const { state, videoId, sources, controls, isLogged } = inputs
  const hasStream = sources.some(isStream)
  const life = useLifetime()
  const notice: Notice = reactive({ hasError: false, secondsLeft: undefined })
  let playback: ReturnType<typeof createPlayback> | undefined

  const poster = () => inputs.poster || (videoId ? storedStill(videoId) : undefined)

  function readSources(isRetry?: boolean) {
    if (videoId) return storedVideo(videoId, inputs.poster)
    return hasStream && isRetry ? sources.map(freshStream) : sources
  }

  /** Nothing while a video that was stored just now cannot be played yet. */
  async function fetchPlayer(options: PlayerOptions, isRetry: boolean) {
    const file = videoId ? await Files().get(videoId, { isFresh: isRetry }) : undefined
    if (file?.status === 'ENCODING') return
    const player = await import('./player')
    await player.prepare(options)
    return player
  }

  /** The still stands until there is something to play. */
  async function start(isRetry = false) {
    const options = { readSources, poster: poster(), language: locale.value, isLogged }
    const fetched = await fetchPlayer(options, isRetry).catch(() => undefined)
    if (life.isOver) return
    if (fetched) return play(fetched.createPlayer(place(), options))
    const timer = setTimeout(start, pause, true)
    life.onEnd(() => clearTimeout(timer))
  }

  function play(player: ReturnType<typeof import('./player').createPlayer>) {
    const { handle } = player
    const { isOnline } = Connection()
    playback = createPlayback(player, state, notice, { isOnline, isStream: hasStream })

    handle.volume(state.volume)
    handle.on('error', () => reportFailure(player.errorCode(), handle.currentSrc()))
    for (const [event, react] of Object.entries(playback.on)) handle.on(event, react)
    if (controls) document.querySelector(controls)?.append(handle.getChild('ControlBar')!.el())
    playback.load()
    if (videoId) void addSubtitles(handle, videoId)
    onPlayer(handle)

    life.onEnd(() => {
      playback!.end()
      handle.dispose()
      onPlayer(undefined)
    })
  }

  state.autoplay = inputs.isPlaying
  onMounted(() => start())
  watch(Connection().isOnline, (isOnline) => isOnline && playback?.reconnect())

  return { notice, poster, tryAgain: () => playback?.tryAgain() }
}
