import { HubsNews } from '@/_core/data/cavora-v2'
import { scope } from '@/_core/kernel/scope'
import type { ArticleQuery } from '../cavora-cards/first-articles'
import { setCardPictures } from '../cavora-cards-item/first-picture'

/** Loads a page of the hub's news, with the pictures for their cards. */
export const readNews = async (query: ArticleQuery) =>
  setCardPictures(await HubsNews.query({ hubsSlug: scope.hub?.slug, ...query }))

export function hubHasNews() {
  const { hasNews, disableNews } = scope.hub?.settings ?? {}
  return hasNews === true && disableNews !== true
}
