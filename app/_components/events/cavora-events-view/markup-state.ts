import { computed, reactive, toRefs } from 'vue'
import { currentWebClientAddress } from '@/_core/navigation/web-client-address'
import type { EventsViewModel } from './cavora-events-view.controller'

/** The state that the text of an event can read, as in `vm.canRegister()`. The text cannot run actions. */
export function markupState(vm: EventsViewModel) {
  const names = Object.keys(vm.capabilities) as (keyof typeof vm.capabilities)[]
  const capabilities = names.map((name) => [name, computed(() => vm.capabilities[name])] as const)
  return reactive({
    ...toRefs(vm),
    ...Object.fromEntries(capabilities),
    hasActions: computed(() => {
      const { canRegister, canUnregister, canInvite } = vm.capabilities
      return canRegister || canUnregister || canInvite
    }),
    hasMedia: computed(
      () => !!vm.media || (vm.webinar?.status !== 'LIVE' && !!vm.webinar?.recordings),
    ),
    hasMorePanelists: computed(() => vm.remainingPanelists > 0),
    getRemainingPanelists: computed(() => vm.remainingPanelists),
    joinUrl: currentWebClientAddress(),
  })
}
