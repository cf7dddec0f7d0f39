import { FileOpener } from '@capacitor-community/file-opener'
import { FileTransfer } from '@capacitor/file-transfer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { fileTimeout } from '../http/timeout'
import { unknownType } from './file-object'

/** The folder for downloads in the app's private storage. */
const folder = 'library'
const directory = Directory.Data
const at = (name: string) => ({ path: `${folder}/${name}`, directory })

export const findCopy = (name: string): Promise<string | undefined> =>
  Filesystem.stat(at(name)).then(
    ({ uri }) => uri,
    () => undefined,
  )

export async function downloadCopy(
  name: string,
  url: string,
  onPercent?: (percent: number) => void,
) {
  // Give the download a temporary name until it is complete. If the app is closed meanwhile, the incomplete
  // file is then not taken for a finished copy.
  const part = at(`${name}.part`)
  const { uri: path } = await Filesystem.getUri(part)
  const progress = await FileTransfer.addListener('progress', (now) => {
    // Check the length as well: an iPhone reports an unknown one as -1, with `lengthComputable` set to true.
    if (now.url !== url || !now.lengthComputable || now.contentLength <= 0) return
    onPercent?.(Math.floor((now.bytes * 100) / now.contentLength))
  })
  try {
    // Ignore the error that occurs if the folder for downloads exists already.
    await Filesystem.mkdir({ path: folder, directory }).catch(() => undefined)
    const limits = { connectTimeout: fileTimeout, readTimeout: fileTimeout }
    await FileTransfer.downloadFile({ url, path, progress: true, ...limits })
    await Filesystem.rename({ from: part.path, to: at(name).path, directory })
  } catch (error) {
    await Filesystem.deleteFile(part).catch(() => undefined)
    throw error
  } finally {
    await progress.remove()
  }
  return findCopy(name)
}

export const openCopy = (filePath: string, mimeType: string) =>
  // Let the phone determine an unknown MIME type by the extension. It has no app for "application/octet-stream".
  FileOpener.open({ filePath, contentType: mimeType === unknownType ? undefined : mimeType })
