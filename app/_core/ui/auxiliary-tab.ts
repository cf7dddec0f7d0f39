import { scope } from '../kernel/scope'
import { SideMenus } from './side-menus'

/** A tab of the side panel; its name is the key of its label. */
export interface AuxiliaryTab {
  tab: string
  icon: string
  /** It has nothing to show now. */
  isEmpty: boolean
}

declare module '../kernel/scope' {
  interface SharedScope {
    /** Written by the screens that fill the right side menu. */
    auxiliaryTab?: string
  }
}

/** Opens the side panel at one of its tabs. */
export function toggleAuxiliary(tab: string) {
  scope.auxiliaryTab = tab
  SideMenus().open('right')
}
