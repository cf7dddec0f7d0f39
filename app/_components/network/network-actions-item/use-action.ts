import { ref } from 'vue'
import type { NetworkAction, NetworkEntry } from '@/_core/data/social/types'
import { hasScreen, router } from '@/_core/navigation/router'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

export interface ActionInputs {
  item: NetworkAction
  /** The entry or comment that the action is for. The counters of a person have none. */
  entry?: NetworkEntry
}

/** Handles taps on an action's button, counter or menu item. Runs the action and opens its screen, if any. */
export function useAction(inputs: ActionInputs) {
  const isBusy = ref(false)

  async function toggle() {
    const { entry, item } = inputs
    if (isBusy.value) return
    isBusy.value = true
    const work = Promise.resolve(entry && item.action?.(entry))
    if (item.sref && hasScreen(item.sref)) void router.stateService.go(item.sref, item.data)
    await work.catch(() => FeedbackNotifications().error(failureText()))
    isBusy.value = false
  }

  return { isBusy, toggle }
}

export const hasTotal = ({ total }: NetworkAction) => typeof total === 'number' && total >= 0
