import { isRecord } from '../kernel/fields'
import { openFromOutside } from '../navigation/after-change'
import { currentScreen, hasScreen, router } from '../navigation/router'
import { NOTIFICATIONS } from './notifications'

/** The data of a push message that the app uses. */
export interface PushNotificationData {
  /** The type of the push message, such as "SOCIAL_MESSAGE_PRIVATE". */
  state?: string
  /** The values from which the screen gets its parameters, as a record or as a JSON string. */
  stateParams?: unknown
}

/** Opens the screen that belongs to a tapped push message. */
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
