/*
 * Sets the screen title, then hands the view a picture address that follows the hub and a function
 * that opens the courses.
 */
import { computed } from 'vue'
import { screenWideImage } from '@/_core/http/file-address'
import { scope } from '@/_core/kernel/scope'
import { router } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'

/** Presents the hub to a visitor who wants to know more. */
export function MainIntroductionFeaturesController() {
  useScreenTitle('FEATURES')
  const picture = computed(() => {
    const { defaultImage, mobileBigSizeImage } = scope.hub ?? {}
    // Undefined if either image is missing or no hub is set.
    return defaultImage && mobileBigSizeImage ? screenWideImage(mobileBigSizeImage) : undefined
  })
  const openCourses = () => router.stateService.go('app.introduction.courses')
  return { picture, openCourses }
}
