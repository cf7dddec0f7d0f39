import { type Component, computed, type CSSProperties, shallowReactive } from 'vue'
import { AppPlatform } from '../device/app-platform'
import { reportUnexpected } from '../http/report-unexpected'
import { service } from '../kernel/service'
import type { LoadView } from '../navigation/router'
import { onSessionEnd } from '../session/session-lifetime'
import { Dismissed } from './dismissed'
import { FeedbackNotifications } from './feedback-notifications/feedback-notifications'

/**
 * The z-index of each kind of layer, and its priority for the back key. Screens have the priorities
 * 100 and 101.
 */
const priorities = { sheet: 200, card: 200, popover: 200, loading: 300, box: 400 }

export interface LayerOptions {
  kind: keyof typeof priorities
  /** Loads the view that the layer shows. A layer without a view shows a spinner. */
  load?: LoadView
  props?: object
  /** An additional CSS class of the layer, which the stylesheets of hubs can use. */
  className?: string
  /** The position of a popover. */
  place?: CSSProperties
  /** Called when the user presses the back key or Escape. Without it, these keys do nothing. */
  dismiss?(): void
  /** Whether a tap beside the layer calls `dismiss` too. */
  closesOnBackdropTap?: boolean
  /** Whether the phone's back key closes the layer. By default it does. */
  hardwareBackButtonClose?: boolean
  /** Whether Escape closes the layer. By default it does. */
  closeByEscape?: boolean
  /** Whether the first field gets the focus when the view opens. */
  focusFirstInput?: boolean
  /** Called if the view cannot be shown. The user has seen an error message by then. */
  onError?(reason: Dismissed): void
}

export interface Layer extends LayerOptions {
  id: number
  priority: number
  view?: Component
  close(): void
}

/**
 * Manages the layers over the screens: message boxes, modal views, popovers and the loading overlay.
 * They stack, and only the top one can be reached by touch, keyboard, screen reader or back key.
 */
export const Layers = service('Layers', () => {
  const layers = shallowReactive<Layer[]>([])
  const topLayer = computed(() =>
    layers.reduce<Layer | undefined>(
      (topLayer, layer) => (topLayer && topLayer.priority > layer.priority ? topLayer : layer),
      undefined,
    ),
  )
  let lastId = 0

  // Close all layers except the loading overlay when the session ends: the next user of the phone must not
  // see or answer the dialogs of the previous one.
  onSessionEnd(() => {
    for (const layer of layers.filter(({ kind }) => kind !== 'loading')) layer.close()
  })

  async function load(layer: Layer) {
    if (!layer.load) return
    try {
      layer.view = (await layer.load()).default
    } catch (failure) {
      reportUnexpected(failure)
      closeWithError(layer)
    }
  }

  /** Closes a layer whose view cannot be loaded or rendered, and shows an error message. */
  function closeWithError(layer: Layer) {
    layer.close()
    FeedbackNotifications().error('FEEDBACK_UNKNOWN_ERROR')
    layer.onError?.(new Dismissed())
  }

  return {
    layers,
    closeWithError,

    /**
     * Returns whether another layer covers this one. Without an argument, returns whether any layer
     * covers the screens.
     */
    isCovered: (layer?: Layer) => topLayer.value !== layer,

    /** Opens a layer. Returns a function that closes it. */
    open(options: LayerOptions) {
      const priority = priorities[options.kind]
      const layer = shallowReactive<Layer>({ ...options, id: ++lastId, priority, close })
      const releaseKey = AppPlatform().registerBackButtonAction(() => {
        if (layer.hardwareBackButtonClose !== false) layer.dismiss?.()
      }, priority)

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
