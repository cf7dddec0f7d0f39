export interface AppError {
  code: string
  icon: string
  title: string
  message: string
  /**
   * The translation key of a button's label. Not used, because the error screen always has the same button,
   * to try again.
   */
  button?: string
}

/** The errors that the error screen can show, by the id in its URL. */
export const APP_ERRORS = {
  unknown: {
    code: 'unknown',
    icon: 'fa-question',
    title: 'ERROR_UNKNOWN_TITLE',
    message: 'ERROR_UNKNOWN_MESSAGE',
    button: 'ERROR_UNKNOWN_BUTTON',
  },
  'state-offline': {
    code: 'state-offline',
    icon: 'fa-signal',
    title: 'ERROR_STATE_OFFLINE_TITLE',
    message: 'ERROR_STATE_OFFLINE_MESSAGE',
    button: 'ERROR_STATE_OFFLINE_BUTTON',
  },
  'state-not-found': {
    code: 'state-not-found',
    icon: 'fa-signal',
    title: 'ERROR_STATE_NOT_FOUND_TITLE',
    message: 'ERROR_STATE_NOT_FOUND_MESSAGE',
    button: 'ERROR_STATE_NOT_FOUND_BUTTON',
  },
}

export const isAppError = (id: string): id is keyof typeof APP_ERRORS =>
  Object.hasOwn(APP_ERRORS, id)
