import { announce, HANDLED, listen } from '@/_core/kernel/events'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'
import { toggleAuxiliary } from '@/_core/ui/auxiliary-tab'

/** Milliseconds until the panel has slid in. */
const delay = 200

/** Gives the switch between the tabs of the side panel, which begins at the overview. */
export function useTabSwitch() {
  const switches = useLifetime()
  let offset = 0
  scope.auxiliaryTab = 'OVERVIEW'

  listen('event:hasScroll:scrollToElement', ({ element }) => {
    offset = (element as HTMLElement).offsetTop
    return HANDLED
  })

  return async (tab: string) => {
    const change = switches.renew()
    toggleAuxiliary(tab)
    await pause(delay)
    if (!change.isOver) announce('event:hasScroll:scrollTo', { x: 0, y: offset })
  }
}
