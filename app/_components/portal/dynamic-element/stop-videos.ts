/** Stops the playback and the download of all videos in a page that is about to be removed. */
export function stopVideos(page: Element) {
  for (const video of page.querySelectorAll('video')) {
    video.pause()
    video.removeAttribute('src')
    video.replaceChildren()
    video.load()
  }
}
