import { computed, reactive } from 'vue'
import { translate } from '@/_core/i18n/translate'
import { networkName } from '@/_core/network/network-name'
import { useListTitle } from './list-title'
import { useShownList } from './shown-list'

export function NetworkHomeGlobalController() {
  const { network, list } = useShownList((network, paging) =>
    network.loadThreads({ instancesThreadsToken: 'global', ...paging }),
  )
  const isWritable = computed(() => Boolean(network.value?.isWritable()))
  useListTitle(() => [networkName(network.value), translate('SOCIALNETWORK.FEED.GLOBAL')])

  return reactive({ network, list, isWritable, isReadOnly: computed(() => !isWritable.value) })
}
