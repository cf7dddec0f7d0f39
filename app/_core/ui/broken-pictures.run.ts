const blank = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='

/** A picture that cannot be fetched leaves its place empty, wherever it stands. */
export function runBrokenPictures() {
  const clear = ({ target }: Event) => {
    if (!(target instanceof HTMLImageElement)) return
    target.removeAttribute('srcset')
    target.src = blank
  }
  // Such events do not rise: they can only be caught on their way down.
  document.addEventListener('error', clear, true)
}
