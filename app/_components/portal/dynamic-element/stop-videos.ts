/** Frees what plays, or loads to be played, before the page that holds it goes away. */
export function stopVideos(page: Element) {
  for (const video of page.querySelectorAll('video')) {
    video.pause()
    video.removeAttribute('src')
    video.replaceChildren()
    video.load()
  }
}
