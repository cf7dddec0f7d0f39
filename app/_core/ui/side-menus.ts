import { shallowRef } from 'vue'
import { service } from '../kernel/service'

export type Side = 'left' | 'right'

/** The menus at the sides of the signed-in frame, of which one at a time stands open. */
export const SideMenus = service('SideMenus', () => {
  const opened = shallowRef<Side>()
  return {
    opened: () => opened.value,
    open: (side: Side) => void (opened.value = side),
    toggle: (side: Side) => void (opened.value = opened.value === side ? undefined : side),
    close: () => void (opened.value = undefined),
  }
})
