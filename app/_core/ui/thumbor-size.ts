import { onBeforeUnmount, onMounted, type Ref, ref } from 'vue'

/** The services give no larger pictures. */
export const thumborLimit = 640

/**
 * How wide and high the pictures in a box have to be, in the pixels of the screen:
 *
 *     const { thumborWidth } = useThumborSize(useTemplateRef('card'))
 *
 * It is known once the box stands, and only grows with it: a picture that is too large does no harm.
 */
export function useThumborSize(box: Readonly<Ref<HTMLElement | null>>) {
  const thumborWidth = ref<number>()
  const thumborHeight = ref<number>()
  const observer = new ResizeObserver(([entry]) => {
    grow(thumborWidth, entry!.contentRect.width)
    grow(thumborHeight, entry!.contentRect.height)
  })
  onMounted(() => box.value && observer.observe(box.value))
  onBeforeUnmount(() => observer.disconnect())
  return { thumborWidth, thumborHeight }
}

function grow(side: Ref<number | undefined>, measured: number) {
  const pixels = Math.min(Math.round(measured * devicePixelRatio), thumborLimit)
  if (pixels > (side.value ?? 0)) side.value = pixels
}
