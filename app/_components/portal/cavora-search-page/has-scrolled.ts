import { type Ref, ref, watch } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'

/** Returns whether the user has scrolled, or has tried to on a page that is too short for it. */
export function useHasScrolled(area: Readonly<Ref<HTMLIonContentElement | null | undefined>>) {
  const hasScrolled = ref(false)
  const options = { signal: useLifetime().signal, passive: true, once: true }
  const note = () => (hasScrolled.value = true)

  watch(area, async (area) => {
    area?.addEventListener('wheel', note, options)
    area?.addEventListener('touchmove', note, options)
    const scroller = await area?.getScrollElement()
    scroller?.addEventListener('scroll', note, options)
  })
  return hasScrolled
}
