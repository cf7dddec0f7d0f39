import { computed } from 'vue'
import { screenWideImage } from '@/_core/http/image-address'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'

/** What the hub offers, for a visitor who wants to know more. */
export function MainIntroductionFeaturesController() {
  useScreenTitle('FEATURES')
  const picture = computed(() => {
    const { defaultImage, mobileBigSizeImage } = scope.hub ?? {}
    return defaultImage && mobileBigSizeImage ? screenWideImage(mobileBigSizeImage) : undefined
  })
  return { picture }
}
