import { computed, reactive, ref } from 'vue'
import { fileName } from '../../files/file-name'
import { useFileReading } from './file-reading'
import type { ViewedFile } from './viewed-file'

export interface FilesViewData {
  files: ViewedFile[]
  /** Which of them is shown first. */
  position: number
}

/** What every view of files can do: it shows one of several, and goes on to those beside it. */
export function FilesViewModalController({ files, position }: FilesViewData) {
  const current = ref(position)
  const shown = computed(() => files[current.value]!)
  const { file, isReading } = useFileReading(() => shown.value)

  return reactive({
    file,
    isReading,
    isMissing: computed(() => !!shown.value.fileId && !file.value && !isReading.value),
    item: computed(() => shown.value.item),
    title: computed(() => {
      const { title, name } = shown.value.item?.content ?? {}
      return title || name || fileName(file.value?.filename)
    }),
    position: current,
    hasNeighbours: files.length > 1,
    isFirst: computed(() => current.value === 0),
    isLast: computed(() => current.value === files.length - 1),
    previous: () => void (current.value -= 1),
    next: () => void (current.value += 1),
  })
}

export type FilesViewModal = ReturnType<typeof FilesViewModalController>
