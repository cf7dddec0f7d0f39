import { Connection } from '../device/connection'

/** Returns the translation key of the message for a failed action that the user can try again. */
export const failureText = () =>
  Connection().isOnline() ? 'FEEDBACK_UNKNOWN_ERROR' : 'ERROR_STATE_OFFLINE_MESSAGE'
