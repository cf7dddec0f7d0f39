import { isWaiting } from '../http/http-queue'
import { service } from '../kernel/service'
import { AppLoading } from './app-loading'
import { AppToast } from './app-toast'
import { Popup } from './popup'

type Operation<Input extends unknown[], Output> = (...input: Input) => Promise<Output>

/** The overlay stays a little longer than the work, in ms: what comes next is on its way. */
const restTime = 1000

/** Work that keeps the user waiting. */
export const UI = service('UI', () => {
  const loadingShow = () => AppLoading().show()
  const loadingHide = () => void setTimeout(() => AppLoading().hide(), restTime)

  /** The same operation, under the overlay. */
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

    /** How dates and times are chosen: weeks begin on Monday, days have 24 hours. */
    options: {
      datePicker: { dateDisabled: false, startingDay: 1 },
      timePicker: { hourStep: 1, minuteStep: 1, showMeridian: false },
    },
  }
})
