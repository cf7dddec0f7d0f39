import { ENVIRONMENT } from '@/_core/config/environment'
import { Files } from '@/_core/files/files'
import { readOutsideAddress } from '@/_core/http/address'
import { imageAddress, withToken } from '@/_core/http/file-address'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { parseHtml } from '@/_core/markup/parse-html'
import { firstValue } from '../app-states/first-value'

const fileIdPaths = [
  'course.mobileBigSizeImage',
  'course.webBigSizeImage',
  'course.defaultImage',
  'coverFileId',
  'fileId',
]

/** Returns the URL of the picture for a link's card, given the link's `data`. Undefined if there is none. */
export async function linkPicture(data: object) {
  const image = imageInBody(data)
  if (image && image.host !== new URL(ENVIRONMENT.api.filesV1).host) return image.href

  const inBody = image?.pathname.match(/files\/v[01]\/(\d+)\//)?.[1]
  // The file id comes from another user, so accept only a number. A path such as "../../files" would change
  // the URL of the request, which is sent with the reader's token.
  const id = Number(inBody ?? firstValue(data, fileIdPaths))
  if (!id) return undefined
  const file = await Files().get(id).catch(reportUnexpected)
  if (file?.type !== 'IMAGE' && file?.type !== 'VIDEO') return undefined
  const format = file.type === 'VIDEO' ? 'thumbnail' : undefined
  return withToken(imageAddress(file.id, { format }))
}

function imageInBody(data: object) {
  const type = firstValue(data, ['type'])
  if (type !== 'EVENTS' && type !== 'NEWS') return undefined
  const body = parseHtml(String(firstValue(data, ['content.content']) ?? ''))
  return readOutsideAddress(body.querySelector('img')?.getAttribute('src') ?? '')
}
