import { pause } from '@/_core/kernel/pause'

/** The distance (px) between the top of the scroll area and the highlighted part. */
const distance = 48

/** Highlights a part of the composer for a moment and scrolls to it. Resolves after the scrolling. */
export async function highlightElement(part: Element | null | undefined) {
  if (!part) return
  part.classList.add('has-highlight')
  void pause(1500).then(() => part.classList.remove('has-highlight'))

  // A composer in a footer is always in view, so there is nothing to scroll.
  const area = part.closest('ion-content')
  if (!area?.scrollByPoint) return
  const top = part.getBoundingClientRect().top - area.getBoundingClientRect().top
  await area.scrollByPoint(0, top - distance, 500)
}
