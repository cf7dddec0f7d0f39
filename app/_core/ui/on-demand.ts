import { type Component, defineAsyncComponent } from 'vue'
import { fetchLater } from '../kernel/fetch-later'
import { firstContent } from '../navigation/after-change'

/**
 * A heavy part that only some rows of a list have. The first of them fetches it, and else it comes
 * after the first screen: `const VideoPlayer = onDemand(() => import('./video-player.vue'))`.
 */
export function onDemand<Part extends Component>(load: () => Promise<{ default: Part }>) {
  fetchLater(load)
  return defineAsyncComponent(load)
}

/** A part of a first screen that can wait for that screen's content. */
export const afterContent = <Part extends Component>(load: () => Promise<{ default: Part }>) =>
  onDemand(() => firstContent().then(load))
