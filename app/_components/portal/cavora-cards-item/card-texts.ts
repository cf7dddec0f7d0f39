import { translate } from '@/_core/i18n/translate'
import { fillIn } from '@/_core/markup/fill-in'
import { stripTags } from '@/_core/markup/strip-tags'
import type { CardRecord } from './card-record'
import { readBody } from './read-body'

export function cardTitle(record: CardRecord) {
  const { title, name } = record.content ?? {}
  return fillAndShorten(toPlainText(title || name || 'UNKNOWN TITLE'), record, 150)
}

/**
 * Returns the text of a card, without tags. Returns undefined if the record has no text at all, and "" if its
 * text consists only of tags.
 */
export function cardBody(record: CardRecord) {
  const text = bodyText(record)
  return text === undefined ? undefined : fillAndShorten(text, record, 450)
}

function bodyText({ type, content }: CardRecord) {
  if (!content) return
  if (content.excerpt) return toPlainText(content.excerpt)
  if (content.content) return readBody(content).text
  if (content.description) return toPlainText(content.description)
  if (type !== 'CERTIFICATE') return
  return toPlainText(translate('SEARCH.CERTIFICATE.LABEL', { program: content.program }))
}

const toPlainText = (html: string) => (/[<&]/.test(html) ? stripTags(html) : String(html))

function fillAndShorten(text: string, record: CardRecord, length: number) {
  const filled = fillIn(text.trim(), record)
  // If the text is cut in the middle of an emoji, which consists of two characters, remove the first one,
  // too.
  return filled.length > length
    ? `${filled.slice(0, length).replace(/[\ud800-\udbff]$/, '')}…`
    : filled
}
