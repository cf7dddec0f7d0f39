import type { LibraryInputs } from '@/_components/portal/cavora-library/cavora-library.controller'
import { scope } from '@/_core/kernel/scope'
import { guardResult } from '@/_core/navigation/guard-result'
import { currentScreen } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'

export function LibraryListController(): LibraryInputs {
  useScreenTitle('LIBRARIES')
  return {
    hubsSlug: scope.hub?.slug,
    path: currentScreen.value.params.path ?? undefined,
    file: guardResult('file'),
    hasStateNavigation: true,
  }
}
