import { type Component, defineAsyncComponent } from 'vue'
import { fetchLater } from '../kernel/fetch-later'
import { firstContent } from '../navigation/after-change'

/**
 * Makes a component that is loaded when it is first rendered, or else in the background after the
 * first screen. For heavy parts that only some rows of a list have:
 *
 *     const VideoPlayer = onDemand(() => import('./video-player.vue'))
 */
export function onDemand<Part extends Component>(load: () => Promise<{ default: Part }>) {
  fetchLater(load)
  return defineAsyncComponent(load)
}

/** Makes a component that is loaded only after the content of the first screen. */
export const afterContent = <Part extends Component>(load: () => Promise<{ default: Part }>) =>
  onDemand(() => firstContent().then(load))
