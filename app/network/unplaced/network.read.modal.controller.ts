import { shallowRef } from 'vue'
import { listenToEntry } from '@/_core/data/social/entry-events'
import type { NetworkEntry } from '@/_core/data/social/types'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { useLifetime } from '@/_core/kernel/lifetime'
import { NetworkService } from '@/_core/network/network-service'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** Loads an entry for a dialog. Closes the dialog if the entry can't be loaded or is deleted. */
export function NetworkReadModalController(entriesId: string, close: () => void) {
  const lifetime = useLifetime()
  const entry = shallowRef<NetworkEntry>()

  async function load() {
    const network = NetworkService().getActive()
    entry.value = await network?.loadThread(entriesId).catch(reportUnexpected)
    if (entry.value || lifetime.isOver) return
    FeedbackNotifications().error('FEEDBACK_SOCIAL_NETWORK_FAIL_LOADING_POST')
    close()
  }
  void load()
  listenToEntry('network:entries:destroy', () => entriesId, close)

  return { entry }
}
