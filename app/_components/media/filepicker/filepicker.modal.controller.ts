import { isRecord } from '@/_core/kernel/fields'
import { useLifetime } from '@/_core/kernel/lifetime'
import { Authentication } from '@/_core/session/authentication'
import type { CloseDialog } from '@/_core/ui/modal-service'
import { Filepicker, type FilepickerFile } from './filepicker'
import type { FilepickerOptions } from './filepicker-options'

/** A message from the picker's page: it requests the session's token, or closes with the chosen files. */
type FilepickerMessage =
  'REQUESTING_TOKEN' | { type: 'filepickerUrl' | 'filepickerCloseModal'; files?: FilepickerFile[] }

/** The messages that close the dialog. Both may contain the chosen files. */
const closingMessages = ['filepickerUrl', 'filepickerCloseModal']

/** Handles the messages from the picker's page while the dialog is open. */
export function FilepickerModalController(
  options: FilepickerOptions,
  closeThisDialog: CloseDialog<FilepickerFile[]>,
) {
  const { buildSrc, origin } = Filepicker()
  const { signal } = useLifetime()
  window.addEventListener('message', handleMessage, { signal })

  function handleMessage({ origin: from, source, data }: MessageEvent<unknown>) {
    if (from !== origin) return
    const message = parseMessage(data)
    if (message === 'REQUESTING_TOKEN') {
      const token = JSON.stringify(Authentication().getTokenRecord())
      source?.postMessage(token, { targetOrigin: origin })
    } else if (isRecord(message) && closingMessages.includes(message.type)) {
      closeThisDialog(Array.isArray(message.files) ? message.files : [])
    }
  }

  return { src: buildSrc(options) }
}

/** Parses a message if it is JSON. The page also sends plain objects and strings. */
function parseMessage(data: unknown) {
  try {
    return JSON.parse(String(data)) as FilepickerMessage
  } catch {
    return data as FilepickerMessage
  }
}
