import { bannerAddress, imageAddress, withQuery } from '@/_core/http/file-address'
import { scope } from '@/_core/kernel/scope'
import type { CardRecord } from './card-record'

const size = { format: 'thumbnail', quality: 75, width: 768, height: 432 }

export function cardPicture(record: CardRecord, isCourse: boolean, isSingle?: boolean) {
  const own = ownPicture(record)
  if (!isCourse || !record.slug) return own
  if (isSingle && !own) return
  return withQuery(bannerAddress(scope.hub!.slug, record.slug), size)
}

function ownPicture({ coverFileId, content }: CardRecord) {
  if (coverFileId) return imageAddress(coverFileId, size)
  if (content?.imageUrl) return String(content.imageUrl)
  const file = Number(content?.image)
  return file ? imageAddress(file, size) : undefined
}
