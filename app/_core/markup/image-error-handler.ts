import { blankPicture, missingPicture } from '../ui/missing-picture'

/**
 * Replaces an image that failed to load with a placeholder, or with a blank image if it has
 * `silence-error`.
 */
function replace({ target }: Event) {
  const picture = target as HTMLImageElement
  const isSilent = picture.matches(`[silence-error], [src='${missingPicture}']`)
  // Remove `srcset`, because browsers prefer it to the new `src`.
  picture.removeAttribute('srcset')
  for (const source of picture.closest('picture')?.querySelectorAll('source') ?? []) {
    source.removeAttribute('srcset')
  }
  picture.src = isSilent ? blankPicture : missingPicture
}

export const imageErrorHandler = (tag: string) => (tag === 'img' ? { onError: replace } : {})
