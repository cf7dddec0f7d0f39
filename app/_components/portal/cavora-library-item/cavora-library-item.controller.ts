import { computed, onMounted, ref, type ShallowRef } from 'vue'
import { ENVIRONMENT } from '@/_core/config/environment'
import type { LibraryItem } from '@/_core/data/records/library-item'
import { fileAddress } from '@/_core/http/file-address'
import { translate } from '@/_core/i18n/translate'

export interface LibraryItemInputs {
  item: LibraryItem
  /** The files that the user can browse in the viewer, if this item is a file. */
  items?: LibraryItem[]
  /**
   * Called when the user opens the item. `hasNotify` is true for a folder, whose files replace the list. It
   * is false for a file, which opens in the viewer, so that the list stays as it is.
   */
  navigate?(item: LibraryItem, hasNotify: boolean): void
  /** Whether to open the item at once and scroll to it, because a link led to it. */
  immediateOpen?: boolean
}

export function CavoraLibraryItemDirectiveController(
  inputs: LibraryItemInputs,
  tile: Readonly<ShallowRef<HTMLElement | null>>,
  viewer: Readonly<ShallowRef<{ view(): Promise<void> } | null>>,
) {
  const isFolder = computed(() => inputs.item.type === 'FOLDER')
  const hasHighlight = ref(false)

  function open() {
    inputs.navigate?.(inputs.item, isFolder.value)
    if (!isFolder.value) void viewer.value?.view()
  }

  onMounted(() => {
    if (!inputs.immediateOpen) return
    tile.value?.scrollIntoView({ block: 'center', behavior: 'smooth' })
    hasHighlight.value = true
    setTimeout(() => (hasHighlight.value = false), 1500)
    open()
  })

  return {
    name: computed(() => {
      const { content, path } = inputs.item
      return (
        content?.name || content?.title || path?.split('/').at(-1) || translate(inputs.item.type)
      )
    }),
    isFolder,
    isUrlBased: computed(() => inputs.item.libraryFileType === 'URL_BASED'),
    hasHighlight,
    /**
     * Returns the URL of the item's preview: its cover, or else the picture itself or a still of the video.
     */
    getImageUrl() {
      const { coverFileId, fileId, fileType } = inputs.item
      const id = coverFileId || (['IMAGE', 'VIDEO'].includes(fileType ?? '') && fileId)
      const query = { format: 'thumbnail', smart: true, width: 480 }
      return id ? fileAddress(id, query, ENVIRONMENT.api.filesV2) : undefined
    },
    open,
  }
}
