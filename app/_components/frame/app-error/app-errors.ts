export interface AppError {
  code: string
  icon: string
  title: string
  message: string
  /** The error screen has a button of its own, to try again. */
  button?: string
}

/** Why a screen cannot be shown, by the id in the address of the error screen. */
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
