import { APP_ERRORS, isAppError } from '@/_components/frame/app-error/app-errors'
import { currentScreen } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { reopenLastScreen } from './last-screen'

/** The error screen. It replaces a screen that can't be opened. */
export function ErrorsHomeController() {
  useScreenTitle('ERROR', null)
  const id = String(currentScreen.value.params.errorId)
  return { error: APP_ERRORS[isAppError(id) ? id : 'unknown'], tryAgain: reopenLastScreen }
}
