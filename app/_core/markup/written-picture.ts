import { blankPicture, missingPicture } from '../ui/missing-picture'

/** A picture of a page that cannot be fetched gives way to a drawing, and one with `silence-error` to nothing. */
function replace({ target }: Event) {
  const picture = target as HTMLImageElement
  const isSilent = picture.matches(`[silence-error], [src='${missingPicture}']`)
  // What the browser may choose from would come before the new address.
  picture.removeAttribute('srcset')
  for (const source of picture.closest('picture')?.querySelectorAll('source') ?? []) {
    source.removeAttribute('srcset')
  }
  picture.src = isSilent ? blankPicture : missingPicture
}

export const listenersOf = (tag: string) => (tag === 'img' ? { onError: replace } : {})
