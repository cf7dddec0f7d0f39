import { computed, onScopeDispose, reactive, watch } from 'vue'
import { SETTINGS_CONSTANTS } from '@/_core/config/settings-constants'
import type { ProfileImageSelection } from '@/_core/settings/settings-image'

/** Holds the picture that the user has selected. It can be cropped if it is larger than the required size. */
export function useImageSelection(type: number) {
  const image = reactive<ProfileImageSelection>({ type, isCroppable: false })
  const shown = computed(() => image.base64 || image.url || image.current)
  const requiredSize = SETTINGS_CONSTANTS.imageDimensions[type]

  /** Selects a file or, without an argument, none. Drops the crop of the previous file. */
  function select(file?: File) {
    // Release the URL of the previous picture, because it keeps the file in memory.
    if (image.url) URL.revokeObjectURL(image.url)
    Object.assign(image, { file, url: file && URL.createObjectURL(file), base64: undefined })
  }
  onScopeDispose(() => select())

  watch(shown, (address, _, onNext) => {
    image.isCroppable = false
    if (!address || !requiredSize) return
    const picture = new Image()
    picture.onload = () =>
      (image.isCroppable =
        picture.width > requiredSize.width || picture.height > requiredSize.height)
    picture.src = address
    onNext(() => (picture.onload = null))
  })

  return { image, shown, requiredSize, select }
}
