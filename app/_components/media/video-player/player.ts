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

/** What the package gives for a player. */
export type PlayerHandle = ReturnType<typeof videojs>

export interface Player extends PlayerPort {
  handle: PlayerHandle
}

export interface PlayerOptions {
  /** Asked at each try: addresses do not stay good for ever. */
  readSources(isRetry?: boolean): VideoSource[]
  poster?: string
  language: string
  debug: boolean
}

const look = {
  aspectRatio: '16:9',
  controls: true,
  fluid: true,
  responsive: true,
  liveui: true,
  playbackRates: [0.25, 0.5, 0.75, 1, 1.25, 1.5, 2, 3],
  preload: 'auto',
  // The page tells of errors by itself; of a video that nobody has touched, it says nothing.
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

/** The player's own texts are English until others have come. */
async function fetchTexts(language: string) {
  const load = texts[`/node_modules/video.js/dist/lang/${language}.json`]
  const table = await load?.().catch(() => undefined)
  if (table) videojs.addLanguage(language, table)
}

/** Fetches what only some players need. */
export const prepare = ({ readSources, language }: PlayerOptions) =>
  Promise.all([
    fetchTexts(language),
    readSources().some(isStream) && import('@videojs/http-streaming'),
  ])

/** Puts a player into the place that the page has for it. */
export function createPlayer(place: Element, options: PlayerOptions): Player {
  const { readSources, poster, language, debug } = options
  const element = document.createElement('video')
  element.className = 'video-js'
  element.setAttribute('playsinline', '')
  place.append(element)
  const handle = markRaw(videojs(element, { ...look, language, poster }))
  handle.one(['play', 'loadedmetadata'], () => handle.options({ suppressNotSupportedError: false }))
  // Only what plays the stream is told so.
  handle.ready(() =>
    handle.tech(true).on('excludeplaylist', () => handle.trigger('excludeplaylist')),
  )
  if (debug) logEvents(handle)
  if (hasShell() && phonePlatform() === 'Android') fillPage(handle)

  const choice = readSources().filter(({ res }) => res)
  let quality = choice[0]?.res
  let hasLoaded = false
  /** Where it goes on once it has been opened: until then its own time says nothing. */
  let goal: { time: number; rate: number } | undefined

  function load({ currentTime, autoplay }: Pick<PlaybackState, 'currentTime' | 'autoplay'>) {
    goal = { time: currentTime, rate: handle.playbackRate() ?? 1 }
    const sources = readSources(hasLoaded)
    hasLoaded = true
    handle.src(sources.find(({ res }) => res && res === quality) ?? sources)
    // Some systems let only the user start a video: then its button waits.
    if (autoplay) handle.play()?.catch(() => undefined)
  }

  handle.on('loadedmetadata', () => {
    if (!goal) return
    const { time, rate } = goal
    goal = undefined
    handle.playbackRate(rate)
    // A live stream goes on where the others are.
    if (time > 0 && Number.isFinite(handle.duration())) handle.currentTime(time)
  })

  const currentTime = () => goal?.time ?? handle.currentTime() ?? 0

  if (choice.length > 1) {
    addQualityMenu(handle, choice, ({ res }) => {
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
