import { shallowRef, watch } from 'vue'
import type { FileRecord } from '../../data/records/file-record'
import { Files } from '../../files/files'
import { useLifetime } from '../../kernel/lifetime'
import type { ViewedFile } from './viewed-file'

/** The record of the file that is shown, read as soon as its id is known. */
export function useFileReading(shown: () => ViewedFile) {
  const file = shallowRef<FileRecord>()
  const isReading = shallowRef(false)
  const readings = useLifetime()

  /** Asks for what is not there yet, also after a failure. */
  async function read() {
    const reading = readings.renew()
    const { fileId, file: known } = shown()
    file.value = known
    if (known || !fileId) return

    isReading.value = true
    const record = await Files()
      .get(fileId)
      .catch(() => undefined)
    if (reading.isOver) return
    file.value = record
    isReading.value = false
  }
  watch(() => [shown().fileId, shown().file], read, { immediate: true })

  return { file, isReading, read }
}
