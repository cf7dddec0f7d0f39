/*
 * Sets the screen title and gives the view a sign-out without arguments, so a click event can't
 * reach `logOut`.
 */
import { useScreenTitle } from '../navigation/screen-title'
import { Authentication } from '../session/authentication'

export function SettingsGeneralController() {
  useScreenTitle('SETTINGS.GENERAL.TITLE')
  return { logOut: () => void Authentication().logOut() }
}
