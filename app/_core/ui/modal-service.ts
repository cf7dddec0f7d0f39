import type { Transition } from '@uirouter/core'
import { service } from '../kernel/service'
import { type LoadView, router } from '../navigation/router'
import { Layers } from './layers'

export interface DialogHandle<Result> {
  close(result?: Result): void
}

interface DialogOptions {
  view: LoadView
  data?: unknown
  /** "md" fills a phone, "sm" is as high as what stands in it. */
  size?: 'md' | 'sm'
  /** Whether a change of screen closes it, or which changes do. */
  closeByNavigation?: boolean | ((change: Transition) => boolean)
  /** Whether Escape and the back key close it. */
  closeByEscape?: boolean
  /** Whether a tap beside it closes it. */
  closeByDocument?: boolean
}

/** Dialogs of widgets. The view gets `data` and, to close itself, `handle` as props. */
export const ModalService = service('ModalService', () => ({
  /** Whether a view is open; the end of the session closes it, too. */
  isOpen: (view: LoadView) => Layers().layers.some(({ load }) => load === view),

  /** Resolves with what the dialog closes with: with nothing when the user leaves it. */
  open<Result>({
    view,
    data,
    size = 'md',
    closeByNavigation = true,
    closeByEscape = true,
    closeByDocument = false,
  }: DialogOptions) {
    return new Promise<Result | undefined>((resolve, fail) => {
      function close(result?: Result) {
        takeAway()
        stopFollowing()
        resolve(result)
      }
      const leave = () => close()
      const handle: DialogHandle<Result> = { close }
      const takeAway = Layers().open({
        kind: size === 'md' ? 'sheet' : 'card',
        load: view,
        props: { data, handle },
        leave: closeByEscape ? leave : undefined,
        isLeftByTap: closeByDocument,
        fail,
      })
      const stopFollowing = router.transitionService.onSuccess({}, (change) => {
        const isLeft =
          typeof closeByNavigation === 'function' ? closeByNavigation(change) : closeByNavigation
        if (isLeft) close()
      })
    })
  },
}))
