import { ENVIRONMENT } from '@/_core/config/environment'
import { parseHtml } from '@/_core/markup/parse-html'
import type { CardRecord } from './card-record'

/**
 * Matches each <img> tag. Also matches whole comments and elements such as <script>, so that an <img> in
 * their text is skipped.
 */
const tags =
  /<img\b(?:=\s*"[^"]*"|=\s*'[^']*'|[^>])*>?|<!--.*?(?:-->|$)|<(script|style|template|textarea)\b.*?(?:<\/\1|$)/gis

/**
 * Sets the first picture in each record's text as the picture of its card. Returns the same page of records.
 */
export function setCardPictures<Page extends CardRecord[]>(page: Page): Page {
  for (const { content } of page) {
    const address = content && firstPicture(String(content.content ?? ''))
    if (!address) continue
    const isOnPlatform = address.includes(`.${ENVIRONMENT.api.hostname}`)
    if (isOnPlatform) content.image = /files\/v[01]\/(\d+)\//.exec(address)?.[1]
    if (!isOnPlatform || !content.image) content.imageUrl = address
  }
  return page
}

/**
 * Returns the URL of the first picture in an HTML text. Parses only its <img> tag, because the text may be
 * long.
 */
function firstPicture(html: string) {
  const tag = html.match(tags)?.find((found) => /^<img/i.test(found))
  const source = tag && parseHtml(tag).querySelector('img')?.getAttribute('src')
  if (!source) return
  try {
    return new URL(source, document.baseURI).href
  } catch {
    return undefined
  }
}
