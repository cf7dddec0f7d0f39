import { isRecord } from '@/_core/kernel/fields'
import { useLifetime } from '@/_core/kernel/lifetime'
import { Authentication } from '@/_core/session/authentication'
import type { CloseDialog } from '@/_core/ui/modal-service'
import { Filepicker, type FilepickerFile } from './filepicker'
import type { FilepickerOptions } from './filepicker-options'

/** What the page says: that it needs the token, what the user has chosen, or that they leave. */
type FilepickerMessage =
  | 'REQUESTING_TOKEN'
  | { type: 'filepickerUrl'; files?: FilepickerFile[] }
  | { type: 'filepickerCloseModal' }

/** Talks with the page of the picker for as long as its dialog stands. */
export function FilepickerModalController(
  options: FilepickerOptions,
  closeThisDialog: CloseDialog<FilepickerFile[]>,
) {
  const { buildSrc, origin } = Filepicker()
  const { signal } = useLifetime()
  window.addEventListener('message', hear, { signal })

  function hear({ origin: from, source, data }: MessageEvent<unknown>) {
    if (from !== origin) return
    const message = read(data)
    if (message === 'REQUESTING_TOKEN') {
      const token = JSON.stringify(Authentication().getTokenRecord())
      source?.postMessage(token, { targetOrigin: origin })
    } else if (isRecord(message)) {
      if (message.type === 'filepickerUrl') {
        closeThisDialog(Array.isArray(message.files) ? message.files : [])
      } else if (message.type === 'filepickerCloseModal') closeThisDialog()
    }
  }

  return { src: buildSrc(options) }
}

/** Some messages are JSON, others plain text. */
function read(data: unknown): FilepickerMessage | undefined {
  try {
    return JSON.parse(String(data))
  } catch {
    return data === 'REQUESTING_TOKEN' ? data : undefined
  }
}
