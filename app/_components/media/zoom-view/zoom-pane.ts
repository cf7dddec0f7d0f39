import createPanzoom from '@panzoom/panzoom'
import { onMounted, type ShallowRef } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'

const initialZoom = 1
const maxZoom = 3
const minZoom = 0.5

/** In milliseconds and pixels: what happens so soon and so near is one tap, or a double one. */
const doubleTap = 300
const fingertip = 30

const isNear = (one: PointerEvent, other: PointerEvent) =>
  other.timeStamp - one.timeStamp < doubleTap &&
  Math.hypot(other.clientX - one.clientX, other.clientY - one.clientY) < fingertip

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
      const currentZoom = pane.getScale()
      if (currentZoom <= initialZoom) return pane.reset({ animate: true })
      const { x, y } = pane.getPan()
      const room = (currentZoom - 1) / (2 * currentZoom)
      const [right, down] = [element.clientWidth * room, element.clientHeight * room]
      pane.pan(clamp(x, right), clamp(y, down), { animate: true })
    }

    function toggleMaxZoom(event: PointerEvent) {
      if (pane.getScale() > initialZoom) pane.reset({ animate: true })
      else pane.zoomToPoint(maxZoom, event, { animate: true })
    }

    let down: PointerEvent | undefined
    let firstTap: PointerEvent | undefined
    function hearTap(up: PointerEvent) {
      // Neither the end of a move, nor two fingers that leave together.
      if (!up.isPrimary || !down || !isNear(down, up)) return
      const isDouble = firstTap && isNear(firstTap, up)
      firstTap = isDouble ? undefined : up
      if (isDouble) toggleMaxZoom(up)
    }

    element.addEventListener('panzoomend', settle, { signal })
    element.addEventListener('pointerdown', (event) => (down = event), { signal })
    element.addEventListener('pointerup', hearTap, { signal })
    element.parentElement!.addEventListener('wheel', pane.zoomWithWheel, { signal })
  })
}
