import { useScreenTitle } from '@/_core/navigation/screen-title'

export function MainHomeController() {
  useScreenTitle('HOME')
}
