import { pageStorage } from '../kernel/storage'
import { router } from '../navigation/router'
import { AUTHENTICATION } from '../session/authentication-constants'

const key = AUTHENTICATION.localStorage.disableLogo

/** Whether somebody has asked for sign-in screens without the hub's logo. */
export const isLogoDisabled = () => pageStorage.getItem(key) === 'true'

export const enableLogo = () => pageStorage.removeItem(key)
const disableLogo = () => pageStorage.setItem(key, 'true')

/** An address can ask for it; it lasts as long as the screens that follow have the parameter too. */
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
