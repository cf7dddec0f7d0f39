import { computed } from 'vue'
import { scope } from '@/_core/kernel/scope'
import { SideMenus } from '@/_core/ui/side-menus'
import { Classroom } from './classroom'

/** What the side panel can show of a step. */
export type AuxiliaryTab = 'LIBRARY' | 'STEPS' | 'DISCUSSION_BOARD'

declare module '@/_core/kernel/scope' {
  interface SharedScope {
    /** Written by the screens that fill the right side menu. */
    auxiliaryTab?: AuxiliaryTab
  }
}

/** Opens the side panel at one of its tabs. */
export function toggleAuxiliary(tab: AuxiliaryTab) {
  scope.auxiliaryTab = tab
  SideMenus().open('right')
}

/** The tabs of the panel. The open step may have nothing for some of them. */
export const auxiliaryTabs = computed(() => {
  const { step } = Classroom()
  const hasLibrary = !scope.hub?.settings?.disableLibrary && step?.hasAttachedLibraryFiles
  const tabs: { tab: AuxiliaryTab; icon: string; isEmpty: boolean }[] = [
    { tab: 'LIBRARY', icon: 'fa-folder-open', isEmpty: !hasLibrary },
    { tab: 'STEPS', icon: 'fa-list', isEmpty: false },
    { tab: 'DISCUSSION_BOARD', icon: 'fa-comments', isEmpty: !step?.topics?.length },
  ]
  return tabs
})
