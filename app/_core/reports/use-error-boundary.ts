import { onErrorCaptured } from 'vue'
import { reportFault } from './report-fault'

/**
 * Whether an error comes from an event handler. The view library describes the origin of an error in words,
 * or in a production build by a number.
 */
const isFromEventHandler = (origin: string) => /event handler|#runtime-[56]$/.test(origin)

/**
 * Catches errors in the setup, rendering and watchers of the components below the current one. An error is
 * reported once, unless `isExpected` returns true, and `onFailure` takes the failed part off the screen.
 * Errors in event handlers are passed on to the app, and the view stays as it is.
 */
export function useErrorBoundary(
  place: 'row' | 'widget' | 'dialog' | 'screen',
  onFailure: () => void,
  isExpected = () => false,
) {
  let hasJustFailed = false
  onErrorCaptured((fault, _component, origin) => {
    if (isFromEventHandler(origin)) return
    // Ignore the errors that follow the first one. A component that failed in its setup fails again when it
    // is rendered, and when it is unmounted.
    if (hasJustFailed) return false
    hasJustFailed = true
    setTimeout(() => (hasJustFailed = false))
    if (!isExpected()) reportFault(fault, place)
    onFailure()
    return false
  })
}
