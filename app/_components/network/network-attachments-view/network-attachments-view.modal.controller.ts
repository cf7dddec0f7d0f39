import { computed, reactive, shallowRef } from 'vue'
import { useFileCopy } from '@/_core/_components/files-view/file-copy'
import { fileName } from '@/_core/files/file-name'
import type { ViewerData } from './network-attachments-view.modal'

export function NetworkAttachmentsViewModalController(data: ViewerData) {
  const item = shallowRef(data.item)

  /** Each document has its own, which goes on while the user looks at the others. */
  const copies = new Map(
    [data.item, ...data.items]
      .filter(({ file }) => file.type === 'OTHER')
      .map(({ file }) => [file.id, useFileCopy(file, '')]),
  )
  const copy = computed(() => copies.get(item.value.file.id))
  const downloadProgress = computed(() =>
    [...copies.values()].map(({ percent }) => percent.value).find((one) => one !== undefined),
  )

  return reactive({
    item,
    title: computed(() => fileName(item.value.file.filename, item.value.file.extension)),
    /** In percent; absent while no download runs. */
    downloadProgress,
    /** A translation key; only documents have one. */
    downloadLabel: computed(() => {
      if (!copy.value) return undefined
      if (copy.value.path.value) return 'OPEN'
      return copy.value.percent.value === undefined ? 'DOWNLOAD' : 'DOWNLOADING'
    }),
    download: () => copy.value?.fetch(),
  })
}
