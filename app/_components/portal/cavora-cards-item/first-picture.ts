import { ENVIRONMENT } from '@/_core/config/environment'
import { parseHtml } from '@/_core/markup/parse-html'
import type { CardRecord } from './card-record'

/** The tag of a picture, or something in which such a tag is only text. */
const tags =
  /<img\b(?:=\s*"[^"]*"|=\s*'[^']*'|[^>])*>?|<!--.*?(?:-->|$)|<(script|style|template|textarea)\b.*?(?:<\/\1|$)/gis

/** Gives each record of a page the first picture of its text, for its card; hands the page on. */
export function withFirstPictures<Page extends CardRecord[]>(page: Page): Page {
  for (const { content } of page) {
    const address = content && firstPicture(String(content.content ?? ''))
    if (!address) continue
    const isOnPlatform = address.includes(`.${ENVIRONMENT.api.hostname}`)
    if (isOnPlatform) content.image = /files\/v[01]\/(\d+)\//.exec(address)?.[1]
    if (!isOnPlatform || !content.image) content.imageUrl = address
  }
  return page
}

/** Only its tag is parsed: it may stand at the end of a long text. */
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
