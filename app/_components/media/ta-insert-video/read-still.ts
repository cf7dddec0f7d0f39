import { ENVIRONMENT } from '@/_core/config/environment'
import { recordAddress } from '@/_core/http/file-address'

/** Reads the id of a video from the URL of its still. Returns undefined if the URL is of another kind. */
export function readStill(url: string) {
  const afterImageHost = url.split(`${ENVIRONMENT.cdn.images}/`)[1] ?? ''
  const id = /^(\d+)\/view/.exec(afterImageHost)?.[1] ?? /\/v\d\/(\d+)\/view/.exec(url)?.[1]
  if (!id) return
  const width = /[?&]width=/.test(url) ? undefined : window.innerWidth
  const videoId = Number(id)
  return { videoId, poster: recordAddress({ id: videoId, url }, { width }) }
}
