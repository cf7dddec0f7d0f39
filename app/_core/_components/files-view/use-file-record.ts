import { shallowRef, watch } from 'vue'
import type { FileRecord } from '../../data/records/file-record'
import { Files } from '../../files/files'
import { reportUnexpected } from '../../http/report-unexpected'
import { useLifetime } from '../../kernel/lifetime'
import { failureText } from '../../ui/failure-text'
import type { ViewedFile } from './viewed-file'

/** Loads the record of the file that is shown, as soon as its id is known. */
export function useFileRecord(shown: () => ViewedFile) {
  const file = shallowRef<FileRecord>()
  const isReading = shallowRef(false)
  const failure = shallowRef<unknown>()
  const requests = useLifetime()

  /** Requests the record of the file if it is not loaded yet. Can be called again after a failure. */
  async function read() {
    const request = requests.renew()
    const { fileId, file: known } = shown()
    file.value = known
    if (known || !fileId) return

    isReading.value = true
    const record = await Files()
      .get(fileId)
      .catch((reason) => {
        failure.value = reason
        return reportUnexpected(reason)
      })
    if (request.isOver) return
    file.value = record
    isReading.value = false
  }
  watch(() => [shown().fileId, shown().file], read, { immediate: true })

  return {
    file,
    isReading,
    read,
    /** Returns the translation key of the message if the record could not be loaded. */
    getFailureText: () => failureText(failure.value, 'FEEDBACK_LIBRARY_FILE_NOT_FOUND'),
  }
}
