import { ref } from 'vue'
import type { NetworkAction, NetworkEntry } from '@/_core/data/social/types'
import { hasScreen, router } from '@/_core/navigation/router'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

export interface ActionInputs {
  item: NetworkAction
  /** The entry or comment to which the action applies. undefined for the counters on the card of a person. */
  entry?: NetworkEntry
}

/**
 * Handles taps on the button, counter or menu item of an action, such as "like". Runs the action and, if it
 * has a screen of its own, opens that.
 */
export function useAction(inputs: ActionInputs) {
  const isBusy = ref(false)

  async function toggle() {
    const { entry, item } = inputs
    if (isBusy.value) return
    isBusy.value = true
    const work = Promise.resolve(entry && item.action?.(entry))
    if (item.sref && hasScreen(item.sref)) void router.stateService.go(item.sref, item.data)
    await work.catch((failure) => FeedbackNotifications().error(failureText(failure)))
    isBusy.value = false
  }

  return { isBusy, toggle }
}

export const hasTotal = ({ total }: NetworkAction) => typeof total === 'number' && total >= 0
