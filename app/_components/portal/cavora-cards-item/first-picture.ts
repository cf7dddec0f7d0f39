import { ENVIRONMENT } from '@/_core/config/environment'
import type { CardRecord } from './card-record'
import { readBody } from './read-body'

/** Gives each record of a page the first picture of its text, for its card; hands the page on. */
export function withFirstPictures<Page extends CardRecord[]>(page: Page): Page {
  for (const { content } of page) {
    const address = content && firstPicture(content)
    if (!address) continue
    const isOnPlatform = address.includes(`.${ENVIRONMENT.api.hostname}`)
    if (isOnPlatform) content.image = /files\/v[01]\/(\d+)\//.exec(address)?.[1]
    if (!isOnPlatform || !content.image) content.imageUrl = address
  }
  return page
}

function firstPicture(content: NonNullable<CardRecord['content']>) {
  const source = /<img/i.test(content.content ?? '') && readBody(content).picture
  if (!source) return
  try {
    return new URL(source, document.baseURI).href
  } catch {
    return undefined
  }
}
