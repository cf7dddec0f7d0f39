import { reactive, ref, shallowRef } from 'vue'
import { listenToEntry } from '@/_core/data/social/entry-events'
import type { NetworkEntry } from '@/_core/data/social/types'
import { verdictOf } from '@/_core/http/verdict'
import { translate } from '@/_core/i18n/translate'
import { HANDLED } from '@/_core/kernel/events'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { afterChange } from '@/_core/navigation/after-change'
import { goBack } from '@/_core/navigation/go-back'
import { currentScreen, router } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { NetworkService } from '@/_core/network/network-service'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { namedNetwork } from './network-route-service'

export function NetworkEntriesReadController() {
  const { networkId, entriesId } = currentScreen.value.params
  const loads = useLifetime()
  const network = namedNetwork(networkId)
  const entry = shallowRef<NetworkEntry>()
  /** Until the comments, which know the entry's feed, tell better. */
  const isReadOnly = ref(!network?.isWritable())

  // The bar stays blank; the document is named.
  useScreenTitle(
    () => '',
    () => [translate('SOCIALNETWORK.THREAD'), scope.hub?.content?.name].filter(Boolean).join(' | '),
  )

  listenToEntry(
    'network:entries:destroy',
    () => entry.value?.token,
    () => {
      goBack('app.network.global')
      return HANDLED
    },
  )

  async function refresh() {
    const load = loads.renew()
    let isGone = false
    const found = await network?.loadThread(entriesId).catch((failure) => {
      isGone = verdictOf(failure) !== 'failed'
    })
    if (load.isOver) return
    if (found) return void (entry.value = found)

    FeedbackNotifications().error('FEEDBACK_SOCIAL_NETWORK_FAIL_LOADING_POST')
    // What is shown stays through a fault that may pass, and so does the comment that is being written.
    if (isGone || !entry.value) await afterChange(() => load.isOver || openFeed())
  }
  void refresh()

  return reactive({ entry, isReadOnly, refresh })
}

/** In place of the entry, so that the way back does not lead into it again. */
const openFeed = () =>
  router.stateService.go(
    'app.network.global',
    { networkId: NetworkService().getActive()?.instanceId },
    { location: 'replace' },
  )
