import { pause } from '@/_core/kernel/pause'

/** In pixels, below the top of the scroll area. */
const distance = 48

/** Draws the eye to a part of the composer. Ends when the page has come to it. */
export async function highlightElement(part: Element | null | undefined) {
  if (!part) return
  part.classList.add('has-highlight')
  void pause(1500).then(() => part.classList.remove('has-highlight'))

  // In a footer, it is in view as it is.
  const area = part.closest('ion-content')
  if (!area?.scrollByPoint) return
  const top = part.getBoundingClientRect().top - area.getBoundingClientRect().top
  await area.scrollByPoint(0, top - distance, 500)
}
