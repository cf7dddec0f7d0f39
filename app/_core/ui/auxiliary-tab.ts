import { scope } from '../kernel/scope'
import { SideMenus } from './side-menus'

/** A tab of the right side menu. `tab` is both its name and the translation key of its label. */
export interface AuxiliaryTab {
  tab: string
  icon: string
  /** Whether the tab has no content at present. The menu hides an empty tab. */
  isEmpty: boolean
}

declare module '../kernel/scope' {
  interface SharedScope {
    /** The open tab of the right side menu. Set by the screens that fill this menu. */
    auxiliaryTab?: string
  }
}

/** Opens the right side menu at one of its tabs. */
export function toggleAuxiliary(tab: string) {
  scope.auxiliaryTab = tab
  SideMenus().open('right')
}
