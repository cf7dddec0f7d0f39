import { service } from '../kernel/service'

export const AppScroll = service('AppScroll', () => ({
  /** Every scroll area of the screen jumps to its top. */
  scrollTop() {
    for (const area of document.querySelectorAll('ion-content')) void area.scrollToTop?.(0)
  },
}))
