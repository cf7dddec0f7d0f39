export interface AppError {
  code: string
  icon: string
  title: string
  message: string
}

/** Why a screen cannot be shown, by the id in the address of the error screen. */
export const APP_ERRORS = {
  unknown: {
    code: 'unknown',
    icon: 'fa-question',
    title: 'ERROR_UNKNOWN_TITLE',
    message: 'ERROR_UNKNOWN_MESSAGE',
  },
  'state-offline': {
    code: 'state-offline',
    icon: 'fa-signal',
    title: 'ERROR_STATE_OFFLINE_TITLE',
    message: 'ERROR_STATE_OFFLINE_MESSAGE',
  },
  'state-not-found': {
    code: 'state-not-found',
    icon: 'fa-signal',
    title: 'ERROR_STATE_NOT_FOUND_TITLE',
    message: 'ERROR_STATE_NOT_FOUND_MESSAGE',
  },
}

export const isAppError = (id: string): id is keyof typeof APP_ERRORS =>
  Object.hasOwn(APP_ERRORS, id)
