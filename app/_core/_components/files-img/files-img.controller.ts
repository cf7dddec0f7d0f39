import { ref, watch } from 'vue'
import { ENVIRONMENT } from '@/_core/config/environment'
import { fileAddress } from '@/_core/http/file-address'
import { useLifetime } from '@/_core/kernel/lifetime'

export interface FilesImgInputs {
  fileId?: number
  /**
   * The version of the file to load: "thumbnail" is a small version of a picture, or a still of a video.
   */
  format?: string
  height?: number
  width?: number
}

export const placeholder = `${ENVIRONMENT.api.static}/img/icons/image_placeholder.png`
const retryDelay = 2000

/** Loads a stored picture in the background, and retries until it succeeds. */
export function FilesImgController(inputs: FilesImgInputs) {
  const src = ref(placeholder)
  const isLoading = ref(false)
  const isLoaded = ref(false)
  const loads = useLifetime()

  watch(
    () => inputs.fileId,
    (id) => id && load(id),
    { immediate: true },
  )

  function load(id: number) {
    const { format, height, width } = inputs
    const { signal } = loads.renew()
    isLoading.value = true
    tryOnce()

    function tryOnce() {
      if (signal.aborted) return
      const image = new Image()
      image.addEventListener('load', () => show(image.src), { signal })
      image.addEventListener('error', tryLater, { signal })
      // Build the URL for each attempt, because it contains the session's token, which may have changed.
      image.src = fileAddress(id, { smart: true, format, height, width })
    }

    function tryLater() {
      src.value = placeholder
      setTimeout(tryOnce, retryDelay)
    }
  }

  function show(address: string) {
    src.value = address
    isLoading.value = false
    isLoaded.value = true
  }

  return { src, isLoading, isLoaded }
}
