import { type Component, computed, type CSSProperties, shallowReactive } from 'vue'
import { AppPlatform } from '../device/app-platform'
import { service } from '../kernel/service'
import type { LoadView } from '../navigation/router'
import { onSessionEnd } from '../session/session-lifetime'
import { Dismissed } from './dismissed'
import { FeedbackNotifications } from './feedback-notifications/feedback-notifications'

/** How high each kind lies, on the screen as for the back key: screens have 100 and 101. */
const heights = { sheet: 200, card: 200, popover: 200, loading: 300, box: 400 }

export interface LayerOptions {
  kind: keyof typeof heights
  /** Without a view, a layer only keeps the user waiting. */
  load?: LoadView
  props?: object
  /** By which the stylesheet of a hub finds it. */
  className?: string
  /** Where a popover stands. */
  place?: CSSProperties
  /** What the back key and Escape do; without it they do nothing. */
  leave?(): void
  /** A tap beside it does the same. */
  isLeftByTap?: boolean
  /** false: the phone's back key does nothing. */
  hardwareBackButtonClose?: boolean
  /** false: Escape does nothing. */
  closeByEscape?: boolean
  /** Its first field has the focus as soon as it stands. */
  focusFirstInput?: boolean
  /** Hears when the view cannot be shown; the user has been told. */
  fail?(reason: Dismissed): void
}

export interface Layer extends LayerOptions {
  id: number
  height: number
  view?: Component
  close(): void
}

/**
 * What lies over the screens: message boxes, modal views, popovers, the loading overlay. They stack,
 * and only the highest can be reached: by touch, by keyboard, by a screen reader and by the back key.
 */
export const Layers = service('Layers', () => {
  const layers = shallowReactive<Layer[]>([])
  const highest = computed(() =>
    layers.reduce<Layer | undefined>(
      (highest, layer) => (highest && highest.height > layer.height ? highest : layer),
      undefined,
    ),
  )
  let lastId = 0

  // The next user of the phone sees nothing of the one before, and answers none of their questions.
  onSessionEnd(() => {
    for (const layer of layers.filter(({ kind }) => kind !== 'loading')) layer.close()
  })

  async function load(layer: Layer) {
    if (!layer.load) return
    try {
      layer.view = (await layer.load()).default
    } catch {
      giveUp(layer)
    }
  }

  /** Its view cannot be fetched, or cannot be drawn. */
  function giveUp(layer: Layer) {
    layer.close()
    FeedbackNotifications().error('FEEDBACK_UNKNOWN_ERROR')
    layer.fail?.(new Dismissed())
  }

  return {
    layers,
    giveUp,

    /** Whether something lies over a layer; without one, over the screens. */
    isCovered: (layer?: Layer) => highest.value !== layer,

    /** Returns the function that takes the layer away again. */
    open(options: LayerOptions) {
      const height = heights[options.kind]
      const layer = shallowReactive<Layer>({ ...options, id: ++lastId, height, close })
      const releaseKey = AppPlatform().registerBackButtonAction(() => {
        if (layer.hardwareBackButtonClose !== false) layer.leave?.()
      }, height)

      function close() {
        releaseKey()
        if (layers.includes(layer)) layers.splice(layers.indexOf(layer), 1)
      }
      layers.push(layer)
      void load(layer)
      return close
    },
  }
})
