import { readDate } from '@/_core/dates/read-date'
import { cardKind } from './card-kind'
import { cardPicture } from './card-picture'
import type { CardRecord } from './card-record'
import { cardBody, cardTitle } from './card-texts'
import { cardWarning } from './card-warning'

/** Returns everything that a card shows of a record. */
export function readCard(record: CardRecord, isSingle?: boolean) {
  const { link, ...kind } = cardKind(record)
  const dateOf = (name: 'startsAt' | 'endsAt' | 'publishedAt') =>
    readDate(record.content?.[name] || record[name])
  const content = cardBody(record)
  const warning = cardWarning(record, content !== undefined)
  const image = cardPicture(record, kind.type === 'COURSE', isSingle)
  const tags = Array.isArray(record.tags) ? record.tags.filter(Boolean) : []
  const endsAt = dateOf('endsAt')

  return {
    ...kind,
    link: warning?.isAccessible === false ? undefined : link,
    title: cardTitle(record),
    content,
    image,
    warning,
    tags,
    address: record.content?.address || record.address,
    startsAt: dateOf('startsAt'),
    publishedAt: dateOf('publishedAt'),
    /** The CSS classes of the card. The stylesheets of hubs can use them, too. */
    classes: [
      kind.typesItem.class,
      { 'has-image': !!image, 'is-over': !!endsAt && endsAt < new Date(), 'is-single': isSingle },
      ...tags.map(({ slug }) => `is-tag-${slug}`),
    ],
  }
}
