import { isRecord } from '../kernel/fields'
import { openFromOutside } from '../navigation/after-change'
import { currentScreen, hasScreen, router } from '../navigation/router'
import { NOTIFICATIONS } from './notifications'

/** What a push message carries for the app. */
export interface PushNotificationData {
  /** The type of the message. */
  state?: string
  /** A record, or its JSON text. */
  stateParams?: unknown
}

/** Opens the screen of which a tapped message tells. */
export async function openNotification({ state, stateParams }: PushNotificationData) {
  if (!state) return
  const { [state]: action } = NOTIFICATIONS.actions.state
  if (!action || !hasScreen(action.name)) {
    return console.warn(`No screen for a push message of the type ${state}`)
  }
  const values = readParams(stateParams)
  const mapped = action.params.map(({ input, output }) => [output, values[input] ?? ''])
  await openFromOutside(() => {
    const params = { ...currentScreen.value.params, ...(stateParams && Object.fromEntries(mapped)) }
    return router.stateService.go(action.name, params, { reload: action.name })
  })
}

function readParams(value: unknown) {
  try {
    const read = typeof value === 'string' ? JSON.parse(value) : value
    return isRecord(read) ? read : {}
  } catch {
    return {}
  }
}
