import { onBeforeUnmount, onMounted, type Ref, ref } from 'vue'

/** The services give no larger pictures. */
const limit = 640

/**
 * How wide the pictures in a box have to be, in the pixels of the screen:
 *
 *     const { thumborWidth } = useThumborSize(useTemplateRef('card'))
 *
 * It is known once the box stands, and only grows with it: a picture that is too large does no harm.
 */
export function useThumborSize(box: Readonly<Ref<HTMLElement | null>>) {
  const thumborWidth = ref<number>()
  const observer = new ResizeObserver(([entry]) => {
    const width = Math.min(Math.round(entry!.contentRect.width * devicePixelRatio), limit)
    if (width > (thumborWidth.value ?? 0)) thumborWidth.value = width
  })
  onMounted(() => box.value && observer.observe(box.value))
  onBeforeUnmount(() => observer.disconnect())
  return { thumborWidth }
}
