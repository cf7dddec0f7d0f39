import { isRecord } from '@/_core/kernel/fields'
import { useLifetime } from '@/_core/kernel/lifetime'
import { Authentication } from '@/_core/session/authentication'
import type { CloseDialog } from '@/_core/ui/modal-service'
import { Filepicker, type FilepickerFile } from './filepicker'
import type { FilepickerOptions } from './filepicker-options'

/** What the page says: that it needs the token, what the user has chosen, or that they leave. */
type FilepickerMessage =
  'REQUESTING_TOKEN' | { type: 'filepickerUrl' | 'filepickerCloseModal'; files?: FilepickerFile[] }

/** Either may come with what the user has chosen. */
const lastWords = ['filepickerUrl', 'filepickerCloseModal']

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
    } else if (isRecord(message) && lastWords.includes(message.type)) {
      closeThisDialog(Array.isArray(message.files) ? message.files : [])
    }
  }

  return { src: buildSrc(options) }
}

/** Some messages are JSON, others come as they are. */
function read(data: unknown) {
  try {
    return JSON.parse(String(data)) as FilepickerMessage
  } catch {
    return data as FilepickerMessage
  }
}
