import { type Ref, ref, watch } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'

/** Returns whether the user has scrolled, or has tried to on a page that is too short for it. */
export function useHasScrolled(area: Readonly<Ref<HTMLIonContentElement | null | undefined>>) {
  const hasScrolled = ref(false)
  const options = { signal: useLifetime().signal, passive: true, once: true }
  const markScrolled = () => (hasScrolled.value = true)

  watch(area, async (area) => {
    area?.addEventListener('wheel', markScrolled, options)
    area?.addEventListener('touchmove', markScrolled, options)
    const scroller = await area?.getScrollElement()
    scroller?.addEventListener('scroll', markScrolled, options)
  })
  return hasScrolled
}
