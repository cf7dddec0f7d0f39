import type { Transition } from '@uirouter/core'
import { service } from '../kernel/service'
import { type LoadView, router } from '../navigation/router'
import { Layers } from './layers'

export type CloseDialog<Result> = (result?: Result) => void

export interface DialogOptions {
  view: LoadView
  data?: unknown
  /**
   * The name of the dialog. Only one dialog of each name is open at a time. Further calls wait for its
   * result.
   */
  name?: string
  /** An additional CSS class of the dialog, which the stylesheets of hubs can use. */
  appendClassName?: string
  /** The size of the dialog: "md" fills the screen of a phone, "sm" is as high as its content. */
  size?: 'md' | 'sm'
  /** Whether the dialog closes when another screen opens. A function decides for each transition. */
  closeByNavigation?: boolean | ((change: Transition) => boolean)
  /** Whether Escape closes the dialog. The phone's back key always does. */
  closeByEscape?: boolean
  /** Whether a tap beside the dialog closes it. */
  closeByDocument?: boolean
}

/** Opens the dialogs of widgets. The view gets `data` and, to close itself, `closeThisDialog` as props. */
export const ModalService = service('ModalService', () => {
  const named = new Map<string, { view: LoadView; outcome: Promise<unknown> }>()

  /** Returns whether a view is open. Asks the layers, because the end of the session closes dialogs, too. */
  const isOpen = (view: LoadView) => Layers().layers.some(({ load }) => load === view)

  return {
    isOpen,

    /**
     * Opens a dialog. Resolves with the value that the dialog closes with, or undefined if the user dismisses
     * it. May never settle if the session ends meanwhile.
     */
    open<Result>({ name, ...options }: DialogOptions) {
      const last = name ? named.get(name) : undefined
      if (last && isOpen(last.view)) return last.outcome as Promise<Result | undefined>
      const outcome = show<Result>(options)
      if (name) named.set(name, { view: options.view, outcome })
      return outcome
    },
  }
})

function show<Result>({
  view,
  data,
  appendClassName = 'default-modal',
  size = 'md',
  closeByNavigation = true,
  closeByEscape,
  closeByDocument = false,
}: DialogOptions) {
  return new Promise<Result | undefined>((resolve, fail) => {
    function closeThisDialog(result?: Result) {
      closeLayer()
      stopWatching()
      resolve(result)
    }
    const closeLayer = Layers().open({
      kind: size === 'md' ? 'sheet' : 'card',
      className: appendClassName,
      load: view,
      props: { data, closeThisDialog },
      dismiss: () => closeThisDialog(),
      closeByEscape,
      closesOnBackdropTap: closeByDocument,
      onError: fail,
    })
    const stopWatching = router.transitionService.onSuccess({}, (change) => {
      const mustClose =
        typeof closeByNavigation === 'function' ? closeByNavigation(change) : closeByNavigation
      if (mustClose) closeThisDialog()
    })
  })
}
