import { computed } from 'vue'
import { scope } from '@/_core/kernel/scope'
import type { AuxiliaryTab } from '@/_core/ui/auxiliary-tab'
import { Classroom } from './classroom'

/** What the side panel can show of a step. The open one may have nothing for some of them. */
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
