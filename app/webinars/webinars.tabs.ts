import { announce, STOP_PROPAGATION, listen } from '@/_core/kernel/events'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'
import { toggleAuxiliary } from '@/_core/ui/auxiliary-tab'

/** How long the side panel of a webinar takes to slide in, in ms. */
const delay = 200

/** Returns a function that opens a tab of the side panel. At first, the overview is open. */
export function useTabSwitch() {
  const switches = useLifetime()
  let offset = 0
  scope.auxiliaryTab = 'OVERVIEW'

  listen('event:hasScroll:scrollToElement', ({ element }) => {
    offset = (element as HTMLElement).offsetTop
    return STOP_PROPAGATION
  })

  return async (tab: string) => {
    const change = switches.renew()
    toggleAuxiliary(tab)
    await pause(delay)
    if (!change.isOver) announce('event:hasScroll:scrollTo', { x: 0, y: offset })
  }
}
