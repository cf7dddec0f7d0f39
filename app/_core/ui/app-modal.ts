import { service } from '../kernel/service'
import type { LoadView } from '../navigation/router'
import { createViewOpener, type ViewOptions } from './view-opener'

export interface ModalHandle<Data, Result> {
  /**
   * Opens the modal view. Resolves with the result that the view confirms, and rejects if the view cancels.
   * Never settles if it is closed in another way, such as with the back key.
   */
  open(data: Data): Promise<Result>
  confirm(result: Result): void
  cancel(data?: unknown): void
  isOpened(): boolean
}

interface ModalOptions extends ViewOptions {
  /** The size of the view: "md" fills the screen of a phone, "sm" is as high as its content. */
  size?: 'md' | 'sm'
}

/**
 * Creates modal views, which open over the screens:
 *
 *     const InviteCodeModal = AppModal().fromTemplateUrl<void, string>(
 *       () => import('./invite-code.modal.vue'),
 *     )
 *     const code = await InviteCodeModal.open()
 *
 * The view gets `data` and, to close itself, `handle` as props.
 */
export const AppModal = service('AppModal', () => ({
  fromTemplateUrl<Data = void, Result = void>(
    load: LoadView,
    { size = 'md', backdropClickToClose, ...options }: ModalOptions = {},
  ): ModalHandle<Data, Result> {
    const opener = createViewOpener<Result>(load)
    const handle = {
      ...opener,
      open: (data: Data) =>
        opener.open({
          ...options,
          kind: size === 'md' ? 'sheet' : 'card',
          props: { data, handle },
          closesOnBackdropTap: backdropClickToClose,
        }),
    }
    return handle
  },
}))
