import { isWaiting } from '../http/http-queue'
import { service } from '../kernel/service'
import { AppLoading } from './app-loading'
import { AppToast } from './app-toast'
import { Popup } from './popup'

type Operation<Input extends unknown[], Output> = (...input: Input) => Promise<Output>

/**
 * How long the loading overlay stays after an operation, in ms, because the next view may still be
 * loading.
 */
const hideDelay = 1000

/** Shows the loading overlay during operations, and gives access to toasts and message boxes. */
export const UI = service('UI', () => {
  const loadingShow = () => AppLoading().show()
  const loadingHide = () => void setTimeout(() => AppLoading().hide(), hideDelay)

  /** Wraps an asynchronous function, so that the loading overlay is shown while it runs. */
  const loading =
    <Input extends unknown[], Output>(operation: Operation<Input, Output>) =>
    async (...input: Input) => {
      loadingShow()
      try {
        return await operation(...input)
      } finally {
        loadingHide()
      }
    }

  return {
    get AppToast() {
      return AppToast()
    },
    get Popup() {
      return Popup()
    },
    loadingShow,
    loadingHide,
    loading,
    loadingPromise: <Input extends unknown[], Output>(
      operation: Operation<Input, Output>,
      ...input: Input
    ) => loading(operation)(...input),

    /** Whether requests to the services are under way, with or without the overlay. */
    isLoading: () => isWaiting.value,

    /** Settings for choosing dates and times: weeks begin on Monday, days have 24 hours. */
    options: {
      datePicker: { dateDisabled: false, startingDay: 1 },
      timePicker: { hourStep: 1, minuteStep: 1, showMeridian: false },
    },
  }
})
