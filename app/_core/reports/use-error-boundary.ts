import { onErrorCaptured } from 'vue'
import { reportFault } from './report-fault'

/**
 * Whether an error comes from an event handler. The view library describes the origin of an error in words,
 * or in a production build by a number.
 */
const isOfHandler = (origin: string) => /event handler|#runtime-[56]$/.test(origin)

/**
 * Catches errors in the setup, rendering and watchers of the components below the current one. An error is
 * reported once, unless `isExpected` returns true, and `giveUp` takes the failed part off the screen. Errors
 * in event handlers are passed on to the app, and the view stays as it is.
 */
export function useErrorBoundary(
  place: 'row' | 'widget' | 'dialog' | 'screen',
  giveUp: () => void,
  isExpected = () => false,
) {
  let isFollowing = false
  onErrorCaptured((fault, _component, origin) => {
    if (isOfHandler(origin)) return
    // Ignore the errors that follow the first one. A component that failed in its setup fails again when it
    // is rendered, and when it is unmounted.
    if (isFollowing) return false
    isFollowing = true
    setTimeout(() => (isFollowing = false))
    if (!isExpected()) reportFault(fault, place)
    giveUp()
    return false
  })
}
