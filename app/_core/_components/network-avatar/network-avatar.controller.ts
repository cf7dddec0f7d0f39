import { computed } from 'vue'
import { avatarAddress, imageAddress } from '@/_core/http/file-address'
import { isSameId } from '@/_core/kernel/ids'
import { scope } from '@/_core/kernel/scope'
import { SavedImages } from './saved-images'

export interface NetworkAvatarInputs {
  /** The profile id of the person whose picture is shown. Takes precedence over `fileId`. */
  avatarId?: number
  /** The id of a picture on the image host. */
  fileId?: number
  /** The URL of a picture. Takes precedence over both ids. */
  src?: string
  height?: number
  width?: number
}

const side = 48

export function NetworkAvatarController(inputs: NetworkAvatarInputs) {
  const size = computed(() => ({ height: inputs.height || side, width: inputs.width || side }))
  const sizeClass = computed(() => `size-${size.value.width}x${size.value.height}`)

  const url = computed(() => {
    const { avatarId = 0, fileId, src } = inputs
    if (src) return src
    const { height, width } = size.value
    const query = { format: 'thumbnail', height, smart: true, width }
    if (fileId && !avatarId) return imageAddress(fileId, query)
    const cache = isSameId(avatarId, scope.user?.id) ? SavedImages().savedAt.value : undefined
    return avatarAddress(avatarId, { cache, ...query })
  })

  return { size, sizeClass, url }
}
