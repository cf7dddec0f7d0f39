import { ENVIRONMENT } from '../config/environment'
import type { FileRecord } from '../data/records/file-record'
import { AppNetworkInformation } from '../device/app-network-information'
import { http } from '../http/client'
import { aList, aRecord, type Expectation, hasText } from '../http/expectations'
import { fileTimeout } from '../http/timeout'
import { useLifetime } from '../kernel/lifetime'
import { sessionService } from '../session/session-lifetime'
import { Popup } from '../ui/popup'
import { encodeIfMarked, targetFormat } from './encode-picture'
import { type FileObject, kindOf } from './file-object'

interface Upload extends FileObject {
  /** The URL of the last request of an upload, which stores the sent bytes as a file in a folder. */
  url: string
  /** A data URL, such as that of a cropped picture. Its content is uploaded instead of the file. */
  base64Data?: string
}

/** The service's permission for one upload: a URL for the bytes, and a token that identifies them. */
interface UploadSignature {
  token: string
  url: string
}

/**
 * Accepts a response only if it contains a file with an id. Without the id nobody could find the stored file,
 * so the upload has failed.
 */
const storedFiles: Expectation<FileRecord[]> = (body, onInvalidItems) => {
  const files = aList<FileRecord>('id')(body, onInvalidItems)
  return files?.length ? files : undefined
}

/** Creates the error for an upload whose file was not sent. The status 0 means that the device is offline. */
const failure = (error: string, status?: number) => ({ status, error })

/** Uploads files. An upload continues when its screen is closed, and is aborted when the session ends. */
export const AppUpload = sessionService('AppUpload', () => {
  const running = new Set<AbortController>()
  useLifetime().onEnd(() => running.forEach((timeout) => timeout.abort()))

  return {
    upload(upload: Upload, onUpdate?: (percent: number) => void) {
      const { timeout = new AbortController() } = upload
      running.add(timeout)
      return uploadAndStore(upload, timeout.signal, onUpdate).finally(() => running.delete(timeout))
    },
  }
})

/** Stores a file with three requests: one for an upload URL, one for the bytes, and one for the folder. */
async function uploadAndStore(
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

  // Don't count the requests as pending, because a long upload must not block the app's buttons.
  const options = { signal, timeout: fileTimeout, ignoreHttpQueue: true }
  const ticket = await http
    .get(`${ENVIRONMENT.api.filesV2}/issue-upload-signature`, {
      ...options,
      hasAuthentication: true,
      expects: aRecord<UploadSignature>(hasText('token', 'url')),
    })
    .catch(() => {
      signal.throwIfAborted()
      throw failure('AppUpload: no ticket')
    })
  await http.put(ticket.data.url, payload, {
    ...options,
    // Send no token with the file, because the URL itself authorises the upload.
    hasAuthentication: false,
    headers: {
      'Content-Type': mimeType,
      ...(base64Data !== undefined && { 'Content-Encoding': 'base64' }),
    },
    onUploadProgress: ({ loaded, total }) =>
      total && onUpdate?.(Math.floor((loaded * 100) / total)),
  })
  const { data } = await http.post(
    url,
    { token: ticket.data.token, filename: name + extension },
    { ...options, hasAuthentication: true, expects: storedFiles },
  )
  return data
}

async function contentOf(file: File, signal: AbortSignal) {
  const payload = await encodeIfMarked(file, signal)
  // If the phone could not encode the picture, use the extension and type of the original file.
  const isOriginal = targetFormat(file) && payload === file
  return { payload: await requireReadable(payload), ...(isOriginal && kindOf(file)) }
}

/**
 * Returns the file if it can be read. Otherwise rejects, so that no request is sent. Some phones report an
 * unreadable file as empty.
 */
async function requireReadable(file: File) {
  const start = await file
    .slice(0, 1)
    .arrayBuffer()
    .catch(() => undefined)
  if (!start?.byteLength) throw failure('AppUpload: the file cannot be read')
  return file
}

const decode = (address: string) =>
  Uint8Array.from(atob(address.slice(address.indexOf(',') + 1)), (letter) => letter.charCodeAt(0))
