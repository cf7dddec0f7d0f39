import { useScreenTitle } from '@/_core/navigation/screen-title'

export function CourseIntroductionFeaturesController() {
  useScreenTitle('FEATURES')
}
