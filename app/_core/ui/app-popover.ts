import { service } from '../kernel/service'
import type { LoadView } from '../navigation/router'
import { placeBeside } from './place-beside'
import { createViewOpener, type ViewOptions } from './view-opener'

export interface PopoverHandle<Data> {
  /**
   * Opens the popover. The promise never resolves, because the view handles the user's choice itself. It
   * rejects when the view calls `close`.
   */
  open(data: Data, event: Event): Promise<never>
  close(data?: unknown): void
}

/**
 * Creates popovers, which offer a few choices beside the tapped element. The view gets `data` and
 * `handle` as props.
 */
export const AppPopover = service('AppPopover', () => ({
  fromTemplateUrl<Data = void>(
    load: LoadView,
    { backdropClickToClose = true, ...options }: ViewOptions = {},
  ): PopoverHandle<Data> {
    const { open, cancel } = createViewOpener<never>(load)
    const handle = {
      open: (data: Data, event: Event) =>
        open({
          ...options,
          kind: 'popover',
          props: { data, handle },
          place: placeBeside(event.target as Element),
          closesOnBackdropTap: backdropClickToClose,
        }),
      close: cancel,
    }
    return handle
  },
}))
