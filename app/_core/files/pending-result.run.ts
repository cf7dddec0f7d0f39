import { App } from '@capacitor/app'
import { APP } from '../config/app'
import { optionalResponse } from '../http/optional-response'
import { announce } from '../kernel/events'
import { pause } from '../kernel/pause'
import { router } from '../navigation/router'
import { AppLoading } from '../ui/app-loading'
import { Files } from './files'
import { PendingResult, rememberScreen } from './pending-result'

declare module '../kernel/events' {
  interface AppEvents {
    /**
     * Announced after a restart, if the phone had ended the app while the camera was open. The data is the
     * captured file, for the screen that requested it.
     */
    'resume-pending-result': File
  }
}

/** The time (ms) that a screen gets to open after a restart, before it receives the captured file. */
const screenOpeningTime = 1000

/**
 * Returns the result of a camera plug-in to its screen after a restart. No feature calls this: the app uses
 * the web view's own file picker, whose result does not survive a restart.
 */
export async function runPendingResult() {
  router.transitionService.onSuccess({}, (change) => {
    const { name = '' } = change.to()
    rememberScreen(name, change.params())
    const pending = PendingResult().getPendingResult()
    if (name === pending?.lastState.name) void deliverResult()
    else if (pending && name === APP.defaultState) {
      void router.stateService.go(pending.lastState.name, pending.lastParams)
    }
  })

  await App.addListener('appRestoredResult', ({ data }) => {
    const captured = data?.path ?? data?.files
    if (captured) PendingResult().setPendingResult(captured)
  })
}

async function deliverResult() {
  AppLoading().show()
  await pause(screenOpeningTime)
  // Hide the loading overlay before the captured file is announced, because the screen that should receive
  // the file may be closed and could not hide it.
  AppLoading().hide()
  const pending = PendingResult().getPendingResult()
  PendingResult().removePendingResult()
  const file = pending && (await optionalResponse(readFile(pending.result)))
  if (file) announce('resume-pending-result', file)
}

async function readFile(address: string) {
  const bytes = await (await fetch(Files().resolveUrlFromFile(address))).blob()
  return new File([bytes], address.split('/').at(-1)!, { type: bytes.type })
}
