import { APP } from '@/_core/config/app'
import { homeScreen } from '@/_core/navigation/home-screen'
import { router, type ScreenState } from '@/_core/navigation/router'

/** The screen to which the address will lead, as far as that can be told before the tenant is known. */
export function expectedScreen(): string | undefined {
  const rule = router.urlService.match(router.urlService.parts())?.rule as { state?: ScreenState }
  const name = rule?.state?.name
  return name === APP.defaultState ? homeScreen() : name
}
