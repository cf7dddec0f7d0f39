import { computed, ref } from 'vue'
import type { FileRecord } from '../../data/records/file-record'
import { DeviceLibrary } from '../../files/device-library'
import { fileName, withoutExtension } from '../../files/file-name'
import { extensionOf, mimeTypeOf } from '../../files/file-object'
import { recordAddress } from '../../http/file-address'
import { FeedbackNotifications } from '../../ui/feedback-notifications/feedback-notifications'
import { translateMarkup } from '../../ui/translate-markup'

/** A file is saved by its title, where it has one. */
function getDownloadFileName(file: FileRecord, title: string) {
  // Without one of its own, the name may end in it.
  const extension = file.extension ?? extensionOf(file.filename ?? '')
  return { filename: withoutExtension(title || fileName(file.filename), extension), extension }
}

/** The copy of a file on the user's device: fetched at the first tap, and opened at the next. */
export function useFileCopy(file: FileRecord, title: string) {
  const path = ref<string>()
  /** How much of it has come; absent while nothing does. */
  const downloadProgress = ref<number>()
  const named = { id: file.id, ...getDownloadFileName(file, title) }
  const name = named.filename + named.extension

  DeviceLibrary()
    .find(named)
    .then((found) => (path.value = found))
    // It can be fetched again.
    .catch(() => undefined)

  async function fetchCopy() {
    downloadProgress.value = 0
    try {
      path.value = await DeviceLibrary().download(named, recordAddress(file), (loaded) => {
        downloadProgress.value = loaded
      })
      FeedbackNotifications().success(translateMarkup('FILE_DOWNLOADED', { name }))
    } catch {
      FeedbackNotifications().error('FEEDBACK_REQUEST_ERROR')
    } finally {
      downloadProgress.value = undefined
    }
  }

  async function openCopy(path: string) {
    const { success, error } = FeedbackNotifications()
    await DeviceLibrary()
      .open(path, file.mimeType ?? mimeTypeOf(named.extension))
      .then(
        () => success(translateMarkup('FILE_OPENED', { name })),
        // The phone may have no app for such files.
        ({ code, message }) => error(translateMarkup('FILE_NOT_OPENED', { code, message })),
      )
  }

  return {
    fileExists: computed(() => path.value !== undefined),
    downloadProgress,
    download: () => (path.value ? openCopy(path.value) : fetchCopy()),
  }
}
