import { computed, reactive, type Ref } from 'vue'
import type { NetworkAttachment } from '@/_core/data/records/network-entry'
import { fileAddress, withToken } from '@/_core/http/file-address'

/** Steps through the files in a circle: the first file follows the last one. */
export function NetworkMediaPlayerController(
  item: Ref<NetworkAttachment>,
  items: () => NetworkAttachment[],
) {
  const file = computed(() => item.value.file)
  const position = computed(() => items().findIndex((one) => one.file.id === file.value.id))
  const move = (steps: number) => {
    item.value = items().at((position.value + steps) % items().length)!
  }

  return reactive({
    file,
    position,
    hasCarousel: computed(() => items().length > 1),
    isVideo: computed(() => file.value.type === 'VIDEO' && file.value.status === 'AVAILABLE'),
    /** The URL of the picture that is shown. For a video that cannot be played yet, this is a still image. */
    picture: computed(() => {
      const { id, type, mediaUrl } = file.value
      if (type !== 'IMAGE' && type !== 'VIDEO') return undefined
      if (mediaUrl) return withToken(mediaUrl)
      return fileAddress(id, { format: 'thumbnail', quality: 75, width: 640 })
    }),
    next: () => move(1),
    prev: () => move(-1),
  })
}
