import { service } from '../kernel/service'

export const AppScroll = service('AppScroll', () => ({
  /** Scrolls every scroll area of the screen to its top, without an animation. */
  scrollTop() {
    for (const area of document.querySelectorAll('ion-content')) void area.scrollToTop?.(0)
  },
}))
