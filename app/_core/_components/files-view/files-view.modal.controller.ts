import { computed, reactive, ref } from 'vue'
import { fileName } from '../../files/file-name'
import { useFileRecord } from './use-file-record'
import type { ViewedFile } from './viewed-file'

export interface FilesViewData {
  files: ViewedFile[]
  /** The index in `files` of the file that the viewer shows first. */
  position: number
}

/** The logic that all file viewers share: shows one of several files, and moves to the others. */
export function FilesViewModalController({ files, position }: FilesViewData) {
  const limitPrevious = 0
  const limitNext = files.length - 1
  const currentIndex = ref(position)
  const shown = computed(() => files[currentIndex.value]!)
  const { file, isReading, getFailureText } = useFileRecord(() => shown.value)

  return reactive({
    file,
    isReading,
    isMissing: computed(() => !!shown.value.fileId && !file.value && !isReading.value),
    getFailureText,
    item: computed(() => shown.value.item),
    getTitle() {
      const { title, name } = shown.value.item?.content ?? {}
      return title || name || fileName(file.value?.filename)
    },
    currentIndex,
    hasNeighbours: files.length > 1,
    isFirst: () => currentIndex.value === limitPrevious,
    isLast: () => currentIndex.value === limitNext,
    previous: () => void (currentIndex.value = Math.max(currentIndex.value - 1, limitPrevious)),
    next: () => void (currentIndex.value = Math.min(currentIndex.value + 1, limitNext)),
  })
}

export type FilesViewModal = ReturnType<typeof FilesViewModalController>
