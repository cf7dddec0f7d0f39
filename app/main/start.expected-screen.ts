import { APP } from '@/_core/config/app'
import { homeScreen } from '@/_core/navigation/home-screen'
import { router, type ScreenState } from '@/_core/navigation/router'

/** Returns the screen that the current URL leads to, as far as this is known before the tenant has loaded. */
export function expectedScreen(): string | undefined {
  const rule = router.urlService.match(router.urlService.parts())?.rule as { state?: ScreenState }
  const name = rule?.state?.name
  return name === APP.defaultState ? homeScreen() : name
}
