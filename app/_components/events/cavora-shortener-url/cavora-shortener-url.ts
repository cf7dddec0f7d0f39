import { prefetch } from '@/_core/kernel/prefetch'
import type { Maybe } from '@/_core/kernel/optional'
import { ModalService } from '@/_core/ui/modal-service'

export interface ShortenerData {
  /** The current short URL, or only its suffix. */
  defaultShortenUrl: Maybe<string>
  /** Checks whether the suffix of a short URL is available. Rejects if it is in use. */
  checkAvailability(slug: string): Promise<unknown>
}

const view = () => import('./cavora-shortener-url.modal.mobile.vue')
prefetch(view)

/** Lets the user choose the suffix of a short URL. Returns it without saving, or undefined on cancel. */
export const cavoraShortenerUrl = (data: ShortenerData) =>
  ModalService().open<string>({ view, data, closeByDocument: true })
