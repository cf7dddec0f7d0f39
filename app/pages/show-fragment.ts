import { onMounted, type ShallowRef, watch } from 'vue'
import { scrollToAnchor } from '@/_core/markup/follow-link'
import { currentScreen } from '@/_core/navigation/router'

/** Scrolls a page to the fragment in its URL. That element may be rendered later than the rest. */
export function showFragment(page: Readonly<ShallowRef<HTMLElement | null>>) {
  onMounted(() =>
    watch(
      currentScreen,
      ({ params: { '#': fragment } }, _, onCleanup) => {
        const element = page.value
        if (!fragment || !element) return
        const changes = new MutationObserver(scrollToFragment)
        // Wait for the next frame, because every screen first scrolls to the top when it opens.
        function scrollToFragment() {
          requestAnimationFrame(() => scrollToAnchor(element!, fragment) && changes.disconnect())
        }
        changes.observe(element, { childList: true, subtree: true })
        onCleanup(() => changes.disconnect())
        scrollToFragment()
      },
      { immediate: true },
    ),
  )
}
