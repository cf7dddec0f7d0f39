import { Authentication } from '@/_core/authentication/authentication'
import { APP, landingState } from '@/_core/config/app'
import { DATA_PRELOAD } from '@/_core/config/data-preload'
import { router, type ScreenState } from '@/_core/navigation/router'

/** The screen to which the address will lead, as far as that can be told before the tenant is known. */
export function firstScreen(): string | undefined {
  const rule = router.urlService.match(router.urlService.parts())?.rule as { state?: ScreenState }
  const name = rule?.state?.name
  if (name !== APP.defaultState) return name
  if (Authentication().getToken()) return landingState()
  return DATA_PRELOAD.COURSE_APP ? 'app.course.introduction.welcome' : 'app.introduction.welcome'
}
