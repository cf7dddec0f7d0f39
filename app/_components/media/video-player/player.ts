import { markRaw } from 'vue'
import videojs from 'video.js'
import 'video.js/dist/video-js.css'
import './player.css'
import { hasShell, phonePlatform } from '@/_core/device/shell'
import { fillPage } from './fill-page'
import { logEvents } from './log-events'
import type { PlaybackState, PlayerPort } from './playback'
import { addQualityMenu } from './quality-menu'
import { isStream, type VideoSource } from './video-sources'

/** The player object of the video package, as opposed to the app's own `Player`. */
export type PlayerHandle = ReturnType<typeof videojs>

export interface Player extends PlayerPort {
  handle: PlayerHandle
}

export interface PlayerOptions {
  /**
   * Returns the sources of the video. Called again for each attempt to load it, because their URLs contain a
   * token that expires.
   */
  readSources(isRetry?: boolean): VideoSource[]
  poster?: string
  language: string
  debug: boolean
}

const defaultOptions = {
  aspectRatio: '16:9',
  controls: true,
  fluid: true,
  responsive: true,
  liveui: true,
  playbackRates: [0.25, 0.5, 0.75, 1, 1.25, 1.5, 2, 3],
  preload: 'auto',
  // Turn off the error messages of the video package: `media-player.vue` shows the errors, but none for a
  // video that the user has not tried to play.
  errorDisplay: false,
  suppressNotSupportedError: true,
  textTrackSettings: false,
  html5: {
    nativeAudioTracks: false,
    nativeTextTracks: false,
    preloadTextTracks: false,
    vhs: { overrideNative: true, useDevicePixelRatio: true },
  },
}

const texts = import.meta.glob<Record<string, string>>('/node_modules/video.js/dist/lang/*.json', {
  import: 'default',
})

/** Loads the player's own texts in another language. They are English if that fails. */
async function fetchTexts(language: string) {
  const load = texts[`/node_modules/video.js/dist/lang/${language}.json`]
  const table = await load?.().catch(() => undefined)
  if (table) videojs.addLanguage(language, table)
}

/**
 * Loads the parts of the player that not every video needs: texts in another language, and the support for
 * streams.
 */
export const prepare = ({ readSources, language }: PlayerOptions) =>
  Promise.all([
    fetchTexts(language),
    readSources().some(isStream) && import('@videojs/http-streaming'),
  ])

/** Creates a player inside an element of the page. */
export function createPlayer(container: Element, options: PlayerOptions): Player {
  const { readSources, poster, language, debug } = options
  const element = document.createElement('video')
  element.className = 'video-js'
  element.setAttribute('playsinline', '')
  container.append(element)
  const handle = markRaw(videojs(element, { ...defaultOptions, language, poster }))
  handle.one(['play', 'loadedmetadata'], () => handle.options({ suppressNotSupportedError: false }))
  // The video package triggers `excludeplaylist` only on its inner "tech" object, so pass the event on to the
  // player.
  handle.ready(() =>
    handle.tech(true).on('excludeplaylist', () => handle.trigger('excludeplaylist')),
  )
  if (debug) logEvents(handle)
  if (hasShell() && phonePlatform() === 'Android') fillPage(handle)

  const qualities = readSources().filter(({ res }) => res)
  let quality = qualities[0]?.res
  let hasLoaded = false
  /** The position and speed to restore once the video is open. Until then the player's own time is wrong. */
  let resumeAt: { time: number; rate: number } | undefined

  function load({ currentTime, autoplay }: Pick<PlaybackState, 'currentTime' | 'autoplay'>) {
    resumeAt = { time: currentTime, rate: handle.playbackRate() ?? 1 }
    const sources = readSources(hasLoaded)
    // Announce each reload, because a stream that needs one may be over.
    if (hasLoaded) handle.trigger('reload')
    hasLoaded = true
    handle.src(sources.find(({ res }) => res && res === quality) ?? sources)
    // The browser may block autoplay. Then the user can still tap the play button.
    if (autoplay) handle.play()?.catch(() => undefined)
  }

  handle.on('loadedmetadata', () => {
    if (!resumeAt) return
    const { time, rate } = resumeAt
    resumeAt = undefined
    handle.playbackRate(rate)
    // A live stream has no finite duration, and continues at its live position.
    if (time > 0 && Number.isFinite(handle.duration())) handle.currentTime(time)
  })

  const currentTime = () => resumeAt?.time ?? handle.currentTime() ?? 0

  if (qualities.length > 1) {
    addQualityMenu(handle, qualities, ({ res }) => {
      quality = res
      load({ currentTime: currentTime(), autoplay: !handle.paused() })
    })
  }

  return {
    handle,
    currentTime,
    volume: () => handle.volume() ?? 1,
    errorCode: () => handle.error()?.code,
    load,
  }
}
