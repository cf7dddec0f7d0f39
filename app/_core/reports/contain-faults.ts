import { onErrorCaptured } from 'vue'
import { reportFault } from './report-fault'

/** How the view library names the origin of an error: in words, and in a build by a number. */
const isOfHandler = (origin: string) => /event handler|#runtime-[56]$/.test(origin)

/**
 * Keeps to the component that is being set up what fails below it, in its start, its drawing or its
 * watchers: that is reported once, and `giveUp` takes it off the screen. What fails after a tap leaves
 * the view as it was, and goes on to the app. A fault that `isExpected` is not reported.
 */
export function containFaults(
  place: 'row' | 'widget' | 'dialog' | 'screen',
  giveUp: () => void,
  isExpected = () => false,
) {
  let isFollowing = false
  onErrorCaptured((fault, _component, origin) => {
    if (isOfHandler(origin)) return
    // A view that has not started fails once more as it is drawn, and as it is taken away.
    if (isFollowing) return false
    isFollowing = true
    setTimeout(() => (isFollowing = false))
    if (!isExpected()) reportFault(fault, place)
    giveUp()
    return false
  })
}
