const missing = 'assets/images/image-not-found.svg'
const blank = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='

/**
 * Puts a drawing in place of every picture that cannot be fetched, wherever it stands; one that only
 * decorates says `silence-error` and leaves its place empty.
 */
export function runBrokenPictures() {
  const replace = ({ target: picture }: Event) => {
    if (!(picture instanceof HTMLImageElement)) return
    const isSilent = picture.matches(`[silence-error], [src='${missing}']`)
    // What the browser may choose from would come before the new address.
    picture.removeAttribute('srcset')
    for (const source of picture.closest('picture')?.querySelectorAll('source') ?? []) {
      source.removeAttribute('srcset')
    }
    picture.src = isSilent ? blank : missing
  }
  // Such events do not rise: they can only be caught on their way down.
  document.addEventListener('error', replace, true)
}
