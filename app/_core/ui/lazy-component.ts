import { type Component, defineAsyncComponent } from 'vue'
import { prefetch } from '../kernel/prefetch'
import { firstContent } from '../navigation/after-change'

/**
 * Makes a component that is loaded when it is first rendered, or else in the background after the
 * first screen. For heavy parts that only some rows of a list have:
 *
 *     const VideoPlayer = lazyComponent(() => import('./video-player.vue'))
 */
export function lazyComponent<Part extends Component>(load: () => Promise<{ default: Part }>) {
  prefetch(load)
  return defineAsyncComponent(load)
}

/** Makes a component that is loaded only after the content of the first screen. */
export const afterContent = <Part extends Component>(load: () => Promise<{ default: Part }>) =>
  lazyComponent(() => firstContent().then(load))
