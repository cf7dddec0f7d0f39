import type { RawParams } from '@uirouter/core'
import { withoutCredentials } from '../kernel/credentials'
import { deviceStorage } from '../kernel/storage'
import { sessionService } from '../session/session-lifetime'

interface Pending {
  /** The URL of the captured file on the device. */
  result: string
  lastState: { name: string }
  lastParams: RawParams
}

const read = (key: string) => JSON.parse(deviceStorage.getItem(key) ?? 'null')

export function rememberScreen(name: string, params: RawParams) {
  deviceStorage.setItem('last-state', JSON.stringify({ name }))
  deviceStorage.setItem('last-params', JSON.stringify(withoutCredentials(params)))
}

/** A file that the camera returned after Android had ended the app, with the screen that requested it. */
export const PendingResult = sessionService('PendingResult', () => {
  let pending: Pending | undefined

  return {
    getPendingResult: () => pending,
    removePendingResult: () => void (pending = undefined),

    /**
     * Stores the file that the camera has returned, or the first of several videos. Ignores it if the screen
     * that requested it is unknown.
     */
    setPendingResult(captured: string | { localURL: string }[]) {
      const result = typeof captured === 'string' ? captured : captured[0]?.localURL
      const lastState = read('last-state')
      pending =
        result && lastState ? { result, lastState, lastParams: read('last-params') } : undefined
    },
  }
})
