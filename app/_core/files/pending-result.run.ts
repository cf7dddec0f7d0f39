import { App } from '@capacitor/app'
import { APP } from '../config/app'
import { answerOf } from '../http/answer-of'
import { announce } from '../kernel/events'
import { pause } from '../kernel/pause'
import { router } from '../navigation/router'
import { AppLoading } from '../ui/app-loading'
import { Files } from './files'
import { PendingResult, rememberScreen } from './pending-result'

declare module '../kernel/events' {
  interface AppEvents {
    /** A file that the screen had asked the camera for, before the app was ended. */
    'resume-pending-result': File
  }
}

/** Milliseconds for the screen to begin listening. */
const settling = 1000

/**
 * Brings the result of a camera plug-in back to its screen after a restart. No feature runs it: the
 * web view's own chooser, which the app uses, keeps nothing over a restart.
 */
export async function runPendingResult() {
  router.transitionService.onSuccess({}, (change) => {
    const { name = '' } = change.to()
    rememberScreen(name, change.params())
    const pending = PendingResult().getPendingResult()
    if (name === pending?.lastState.name) void handOver()
    else if (pending && name === APP.defaultState) {
      void router.stateService.go(pending.lastState.name, pending.lastParams)
    }
  })

  await App.addListener('appRestoredResult', ({ data }) => {
    const captured = data?.path ?? data?.files
    if (captured) PendingResult().setPendingResult(captured)
  })
}

async function handOver() {
  AppLoading().show()
  await pause(settling)
  // Here, since the screen may have gone that would do it.
  AppLoading().hide()
  const pending = PendingResult().getPendingResult()
  PendingResult().removePendingResult()
  const file = pending && (await answerOf(readFile(pending.result)))
  if (file) announce('resume-pending-result', file)
}

async function readFile(address: string) {
  const bytes = await (await fetch(Files().resolveUrlFromFile(address))).blob()
  return new File([bytes], address.split('/').at(-1)!, { type: bytes.type })
}
