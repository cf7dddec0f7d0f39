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
  /** Where the stored bytes become a file of a folder. */
  url: string
  /** A data address whose content is sent in place of the file. */
  base64Data?: string
}

/** What the service gives for one upload: an address for the bytes, and its name for them. */
interface UploadSignature {
  token: string
  url: string
}

/** Without the id of a file, nothing has been stored that anybody could find. */
const storedFiles: Expectation<FileRecord[]> = (body, onLoss) => {
  const files = aList<FileRecord>('id')(body, onLoss)
  return files?.length ? files : undefined
}

/** Only the transfer fails with a status that says something; 0 is off line. */
const failure = (error: string, status?: number) => ({ status, error })

/** Uploads go on without their screen, and are given up with their user. */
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

/** Stores a file in three requests: a ticket, the bytes to its address, and their place in a folder. */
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
    // The address itself says who may write to it.
    hasAuthentication: false,
    headers: {
      'Content-Type': mimeType,
      ...(base64Data !== undefined && { 'Content-Encoding': 'base64' }),
    },
    // A long transfer keeps nobody from using the app.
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
  // It was described as the picture that it could not become.
  const isAsTaken = awaitedFormat(file) && payload === file
  return { payload: await readable(payload), ...(isAsTaken && kindOf(file)) }
}

/** A file that has gone, or that nobody may read, costs no request. Some phones call those empty. */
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
