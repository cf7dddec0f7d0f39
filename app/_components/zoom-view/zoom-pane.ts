import createPanzoom from '@panzoom/panzoom'
import { onMounted, type ShallowRef } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'

const initialZoom = 1
const maxZoom = 3
const minZoom = 0.5

/** In milliseconds. */
const doubleTap = 300

const clamp = (value: number, limit: number) => Math.min(Math.max(value, -limit), limit)

/** Lets the fingers move and enlarge a picture that fills its pane. */
export function useZoomPane(picture: Readonly<ShallowRef<HTMLElement | null>>) {
  const { signal, onEnd } = useLifetime()

  onMounted(() => {
    const element = picture.value!
    const pane = createPanzoom(element, { minScale: minZoom, maxScale: maxZoom })
    onEnd(pane.destroy)

    /** Nobody loses the picture: it comes back to where it fills the pane. */
    function settle() {
      const scale = pane.getScale()
      if (scale <= initialZoom) return pane.reset({ animate: true })
      const { x, y } = pane.getPan()
      const room = (scale - 1) / (2 * scale)
      const [right, down] = [element.clientWidth * room, element.clientHeight * room]
      pane.pan(clamp(x, right), clamp(y, down), { animate: true })
    }

    function toggleMaxZoom(event: PointerEvent) {
      if (pane.getScale() > initialZoom) pane.reset({ animate: true })
      else pane.zoomToPoint(maxZoom, event, { animate: true })
    }

    let last = { timeStamp: -doubleTap, clientX: 0, clientY: 0 }
    function hearTap(event: PointerEvent) {
      // Two fingers that leave together are no two taps.
      if (!event.isPrimary) return
      const distance = Math.hypot(event.clientX - last.clientX, event.clientY - last.clientY)
      const isDouble = event.timeStamp - last.timeStamp < doubleTap && distance < 30
      last = isDouble ? { ...last, timeStamp: -doubleTap } : event
      if (isDouble) toggleMaxZoom(event)
    }

    element.addEventListener('panzoomend', settle, { signal })
    element.addEventListener('pointerup', hearTap, { signal })
    element.parentElement!.addEventListener('wheel', pane.zoomWithWheel, { signal })
  })
}
