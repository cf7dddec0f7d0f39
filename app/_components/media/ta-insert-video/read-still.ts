import { ENVIRONMENT } from '@/_core/config/environment'
import { recordAddress } from '@/_core/http/file-address'

/** Which video it is, by the address of its still on the image host or the files service. */
export function readStill(url: string) {
  const afterImageHost = url.split(`${ENVIRONMENT.cdn.images}/`)[1] ?? ''
  const id = /^(\d+)\/view/.exec(afterImageHost)?.[1] ?? /\/v\d\/(\d+)\/view/.exec(url)?.[1]
  if (!id) return
  const width = /[?&]width=/.test(url) ? undefined : window.innerWidth
  const videoId = Number(id)
  return { videoId, poster: recordAddress({ id: videoId, url }, { width }) }
}
