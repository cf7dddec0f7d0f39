import { fetchLater } from '@/_core/kernel/fetch-later'
import type { Maybe } from '@/_core/kernel/optional'
import { ModalService } from '@/_core/ui/modal-service'

export interface ShortenerData {
  /** The short address of now, whole or only its suffix. */
  defaultShortenUrl: Maybe<string>
  /** Succeeds while a suffix is free. */
  checkAvailability(slug: string): Promise<unknown>
}

const view = () => import('./cavora-shortener-url.modal.mobile.vue')
fetchLater(view)

/** Asks for the suffix of a short address, and saves nothing itself. Gives nothing when the user leaves. */
export const cavoraShortenerUrl = (data: ShortenerData) =>
  ModalService().open<string>({ view, data, closeByDocument: true })
