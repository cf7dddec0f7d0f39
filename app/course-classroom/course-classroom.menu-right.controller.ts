import { computed } from 'vue'
import { scope } from '@/_core/kernel/scope'
import type { AuxiliaryTab } from '@/_core/ui/auxiliary-tab'
import { Classroom } from './classroom'

/** The tabs of the side panel. A tab is empty if the open step has nothing to show in it. */
export const auxiliaryTabs = computed(() => {
  const { step } = Classroom()
  const hasLibrary = !scope.hub?.settings?.disableLibrary && step?.hasAttachedLibraryFiles
  const tabs: AuxiliaryTab[] = [
    { tab: 'LIBRARY', icon: 'fa-folder-open', isEmpty: !hasLibrary },
    { tab: 'STEPS', icon: 'fa-list', isEmpty: false },
    { tab: 'DISCUSSION_BOARD', icon: 'fa-comments', isEmpty: !step?.topics?.length },
  ]
  return tabs
})
