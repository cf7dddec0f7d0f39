import { ENVIRONMENT } from '../config/environment'
import type { FileRecord } from '../data/records/file-record'
import { AppNetworkInformation } from '../device/app-network-information'
import { http } from '../http/client'
import { aList, aRecord, type Expectation, hasText } from '../http/expectations'
import { useLifetime } from '../kernel/lifetime'
import { userService } from '../session/session-lifetime'
import { Popup } from '../ui/popup'
import { awaitedFormat, encoded } from './encode-picture'
import { type FileObject, kindOf } from './file-object'

interface Upload extends FileObject {
  /** The URL that turns the uploaded bytes into a file in a folder. */
  url: string
  /** A data URL, whose content is sent instead of the file. */
  base64Data?: string
}

/** The service's permission for one upload: a URL for the bytes, and a token that identifies them. */
interface UploadSignature {
  token: string
  url: string
}

/** Without the id of a file, nobody could find what was stored, so the upload has failed. */
const storedFiles: Expectation<FileRecord[]> = (body, onLoss) => {
  const files = aList<FileRecord>('id')(body, onLoss)
  return files?.length ? files : undefined
}

/** Only the transfer itself fails with the status of a response. 0 means offline. */
const failure = (error: string, status?: number) => ({ status, error })

/** An upload continues when its screen is closed, and is aborted when the session ends. */
export const AppUpload = userService('AppUpload', () => {
  const running = new Set<AbortController>()
  useLifetime().onEnd(() => running.forEach((timeout) => timeout.abort()))

  return {
    upload(upload: Upload, onUpdate?: (percent: number) => void) {
      const { timeout = new AbortController() } = upload
      running.add(timeout)
      return store(upload, timeout.signal, onUpdate).finally(() => running.delete(timeout))
    },
  }
})

/** Stores a file with three requests: one for an upload URL, one for the bytes, and one for the folder. */
async function store(
  { file, url, base64Data, ...described }: Upload,
  signal: AbortSignal,
  onUpdate?: (percent: number) => void,
): Promise<FileRecord[]> {
  if (AppNetworkInformation().isOffline()) {
    void Popup().offline()
    throw failure('AppUpload: off line', 0)
  }
  const { payload, ...kind } =
    base64Data === undefined ? await contentOf(file, signal) : { payload: decode(base64Data) }
  const { name, extension, mimeType } = { ...described, ...kind }
  signal.throwIfAborted()

  const ticket = await http
    .get(`${ENVIRONMENT.api.filesV2}/issue-upload-signature`, {
      hasAuthentication: true,
      expects: aRecord<UploadSignature>(hasText('token', 'url')),
      signal,
    })
    .catch(() => {
      signal.throwIfAborted()
      throw failure('AppUpload: no ticket')
    })
  await http.put(ticket.data.url, payload, {
    // The URL itself authorises the upload.
    hasAuthentication: false,
    headers: {
      'Content-Type': mimeType,
      ...(base64Data !== undefined && { 'Content-Encoding': 'base64' }),
    },
    // A long transfer must not block the app's buttons.
    ignoreHttpQueue: true,
    onUploadProgress: ({ loaded, total }) =>
      total && onUpdate?.(Math.floor((loaded * 100) / total)),
    signal,
  })
  const { data } = await http.post(
    url,
    { token: ticket.data.token, filename: name + extension },
    { hasAuthentication: true, expects: storedFiles, signal },
  )
  return data
}

async function contentOf(file: File, signal: AbortSignal) {
  const payload = await encoded(file, signal)
  // The file was described as an encoded picture, but the phone could not encode it.
  const isAsTaken = awaitedFormat(file) && payload === file
  return { payload: await readable(payload), ...(isAsTaken && kindOf(file)) }
}

/**
 * Rejects before any request is sent if the file is missing or unreadable. Some phones report such a file as
 * empty.
 */
async function readable(file: File) {
  const start = await file
    .slice(0, 1)
    .arrayBuffer()
    .catch(() => undefined)
  if (!start?.byteLength) throw failure('AppUpload: the file cannot be read')
  return file
}

const decode = (address: string) =>
  Uint8Array.from(atob(address.slice(address.indexOf(',') + 1)), (letter) => letter.charCodeAt(0))
