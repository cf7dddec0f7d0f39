import type { Transition } from '@uirouter/core'
import { service } from '../kernel/service'
import { type LoadView, router } from '../navigation/router'
import { Layers } from './layers'

export type CloseDialog<Result> = (result?: Result) => void

export interface DialogOptions {
  view: LoadView
  data?: unknown
  /** Of one name, one is open at a time: whoever asks again waits for that one. */
  name?: string
  /** By which the stylesheet of a hub finds it. */
  appendClassName?: string
  /** "md" fills a phone, "sm" is as high as what stands in it. */
  size?: 'md' | 'sm'
  /** Whether a change of screen closes it, or which changes do. */
  closeByNavigation?: boolean | ((change: Transition) => boolean)
  /** Whether Escape closes it. The phone's back key always does. */
  closeByEscape?: boolean
  /** Whether a tap beside it closes it. */
  closeByDocument?: boolean
}

/** Dialogs of widgets. The view gets `data` and, to close itself, `closeThisDialog` as props. */
export const ModalService = service('ModalService', () => {
  const named = new Map<string, { view: LoadView; outcome: Promise<unknown> }>()

  /** Whether a view is open; the end of the session closes it, too. */
  const isOpen = (view: LoadView) => Layers().layers.some(({ load }) => load === view)

  return {
    isOpen,

    /** Resolves with what the dialog closes with: with nothing when the user leaves it. */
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
      takeAway()
      stopFollowing()
      resolve(result)
    }
    const takeAway = Layers().open({
      kind: size === 'md' ? 'sheet' : 'card',
      className: appendClassName,
      load: view,
      props: { data, closeThisDialog },
      leave: () => closeThisDialog(),
      closeByEscape,
      isLeftByTap: closeByDocument,
      fail,
    })
    const stopFollowing = router.transitionService.onSuccess({}, (change) => {
      const isLeft =
        typeof closeByNavigation === 'function' ? closeByNavigation(change) : closeByNavigation
      if (isLeft) closeThisDialog()
    })
  })
}
