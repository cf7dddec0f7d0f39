import { type Component, defineAsyncComponent } from 'vue'
import { fetchLater } from '../kernel/fetch-later'

/**
 * A heavy part that only some rows of a list have. The first of them fetches it, and else it comes
 * after the first screen: `const VideoPlayer = onDemand(() => import('./video-player.vue'))`.
 */
export function onDemand<Part extends Component>(load: () => Promise<{ default: Part }>) {
  fetchLater(load)
  return defineAsyncComponent(load)
}
