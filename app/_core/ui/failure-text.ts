import { Connection } from '../device/connection'

/** What to tell a user for whom something failed that can be tried again; a translation key. */
export const failureText = () =>
  Connection().isOnline() ? 'FEEDBACK_UNKNOWN_ERROR' : 'ERROR_STATE_OFFLINE_MESSAGE'
