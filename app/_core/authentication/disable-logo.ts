import { pageStorage } from '../kernel/storage'
import { router } from '../navigation/router'
import { AUTHENTICATION } from '../session/authentication-constants'

const key = AUTHENTICATION.localStorage.disableLogo

/** Whether the sign-in screens mark the hub's logo as disabled. */
export const isLogoDisabled = () => pageStorage.getItem(key) === 'true'

export const enableLogo = () => pageStorage.removeItem(key)
const disableLogo = () => pageStorage.setItem(key, 'true')

/** Disables the logo when a URL has `disableLogo=true`, until a screen opens without that parameter. */
export function runDisableLogo() {
  const { urlService, transitionService } = router

  function readAddress() {
    if (urlService.search().disableLogo === 'true') disableLogo()
  }
  readAddress()
  urlService.onChange(readAddress)

  transitionService.onStart(
    {},
    (change) => (change.params().disableLogo ? disableLogo() : enableLogo()),
    { priority: 3000 },
  )
}
