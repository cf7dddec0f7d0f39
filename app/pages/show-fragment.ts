import { onMounted, type ShallowRef, watch } from 'vue'
import { showPlace } from '@/_core/markup/follow-link'
import { currentScreen } from '@/_core/navigation/router'

/** Scrolls a page to the place that its address names; that may be drawn later than the rest. */
export function showFragment(page: Readonly<ShallowRef<HTMLElement | null>>) {
  onMounted(() =>
    watch(
      currentScreen,
      ({ params: { '#': place } }, _, onCleanup) => {
        const element = page.value
        if (!place || !element) return
        const changes = new MutationObserver(look)
        // After the scroll to the top with which every screen begins.
        function look() {
          requestAnimationFrame(() => showPlace(element!, place) && changes.disconnect())
        }
        changes.observe(element, { childList: true, subtree: true })
        onCleanup(() => changes.disconnect())
        look()
      },
      { immediate: true },
    ),
  )
}
