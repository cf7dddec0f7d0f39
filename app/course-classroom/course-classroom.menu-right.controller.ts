import { scope } from '@/_core/kernel/scope'
import { SideMenus } from '@/_core/ui/side-menus'

/** What the side panel can show. */
export type AuxiliaryTab = 'LIBRARY' | 'STEPS' | 'DISCUSSION_BOARD'

declare module '@/_core/kernel/scope' {
  interface SharedScope {
    /** Written by the screens that fill the right side menu. */
    auxiliaryTab?: AuxiliaryTab
  }
}

export function toggleAuxiliary(tab: AuxiliaryTab) {
  scope.auxiliaryTab = tab
  SideMenus().open('right')
}
