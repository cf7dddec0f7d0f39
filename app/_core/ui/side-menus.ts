import { shallowRef } from 'vue'
import { service } from '../kernel/service'

export type Side = 'left' | 'right'

/** The left and right side menus for signed-in users. Only one of them is open at a time. */
export const SideMenus = service('SideMenus', () => {
  const opened = shallowRef<Side>()
  return {
    opened: () => opened.value,
    open: (side: Side) => void (opened.value = side),
    toggle: (side: Side) => void (opened.value = opened.value === side ? undefined : side),
    close: () => void (opened.value = undefined),
  }
})
