import { onMounted, reactive, watch } from 'vue'
import { ENVIRONMENT } from '@/_core/config/environment'
import { Connection } from '@/_core/device/connection'
import { Files } from '@/_core/files/files'
import { fileAddress } from '@/_core/http/file-address'
import { locale } from '@/_core/i18n/dates'
import { useLifetime } from '@/_core/kernel/lifetime'
import { createPlayback, type Notice, type PlaybackState } from './playback'
import type { PlayerHandle } from './player'
import { reportFailure } from './report-failure'
import { addSubtitles } from './subtitles'
import { isStream, storedVideo, type VideoSource } from './video-sources'

export interface MediaPlayerInputs {
  state: PlaybackState
  /** Of a stored video; others have a `url`. */
  videoId?: number
  url?: VideoSource | VideoSource[]
  poster?: string
  isPlaying: boolean
  controls?: string
}

const still = { format: 'thumbnail', smart: true, width: 1280 }

/** Until what is missing is asked for again: a video that was stored just now is still encoded. */
const pause = () => new Promise((resolve) => setTimeout(resolve, 10_000))

export function MediaPlayerController(
  inputs: MediaPlayerInputs,
  place: () => Element,
  onPlayer: (handle?: PlayerHandle) => void,
) {
  const { state, videoId, controls } = inputs
  const life = useLifetime()
  const notice: Notice = reactive({ hasError: false, secondsLeft: undefined })
  let playback: ReturnType<typeof createPlayback> | undefined

  const poster = () =>
    inputs.poster || (videoId ? fileAddress(videoId, still, ENVIRONMENT.api.filesV2) : undefined)

  function readSources(): VideoSource[] {
    if (videoId) return storedVideo(videoId, inputs.poster)
    const sources = [inputs.url ?? []].flat()
    return sources
  }

  async function fetchEngine(isFresh: boolean) {
    const file = videoId ? await Files().get(videoId, { isFresh }) : undefined
    if (file?.status === 'ENCODING') return
    const engine = await import('./player')
    await engine.prepare(readSources(), locale.value)
    return engine
  }

  async function start() {
    for (let isFresh = false; !life.isOver; isFresh = true) {
      const engine = await fetchEngine(isFresh).catch(() => undefined)
      if (life.isOver) return
      if (engine) return open(engine)
      await pause()
    }
  }

  function open({ createPlayer }: typeof import('./player')) {
    const player = createPlayer(place(), { readSources, poster: poster(), language: locale.value })
    const { handle } = player
    const isLive = readSources().some(isStream)
    const { isOnline } = Connection()
    playback = createPlayback(player, state, notice, { isOnline, isLive })

    handle.volume(state.volume)
    handle.on('error', () => reportFailure(player.errorCode(), handle.currentSrc()))
    for (const [event, react] of Object.entries(playback.on)) handle.on(event, react)
    if (videoId) void addSubtitles(handle, videoId)
    if (controls) document.querySelector(controls)?.append(handle.getChild('ControlBar')!.el())
    playback.load()
    onPlayer(handle)

    life.onEnd(() => {
      playback?.end()
      handle.dispose()
      onPlayer(undefined)
    })
  }

  Object.assign(state, { autoplay: inputs.isPlaying, currentTime: 0 })
  onMounted(start)
  watch(Connection().isOnline, (isOnline) => isOnline && playback?.reconnect())

  return { notice, poster, tryAgain: () => playback?.tryAgain() }
}
