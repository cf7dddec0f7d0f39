import { ref } from 'vue'
import type { NetworkAction, NetworkEntry } from '@/_core/data/social/types'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { hasScreen, router } from '@/_core/navigation/router'
import { NetworkService } from '@/_core/network/network-service'
import { mayWriteSomewhere } from '@/_core/network/permission-rules'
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
    await work.catch((failure) => {
      reportUnexpected(failure)
      FeedbackNotifications().error(failureText(failure))
    })
    isBusy.value = false
  }

  return { isBusy, toggle }
}

/**
 * Whether the user may not repost the entry. A repost is a new entry in the same network, which the service
 * refuses if the user can only read that network. Returns false until the user's permission has loaded, so that
 * the buttons do not move for those who may repost.
 */
export function isRefusedRepost({ item, entry }: ActionInputs) {
  if (item.slug !== 'repost') return false
  const permission = NetworkService().getNetworkById(entry?.instancesId)?.myPermission
  return permission !== undefined && !mayWriteSomewhere(permission)
}

export const hasTotal = ({ total }: NetworkAction) => typeof total === 'number' && total >= 0
