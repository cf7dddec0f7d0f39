import { HubsNews } from '@/_core/data/cavora-v2'
import { scope } from '@/_core/kernel/scope'
import { withFirstPictures } from '../cavora-cards-item/first-picture'

/** A page of the hub's news, ready for their cards. */
export const readNews = async (query: { limit: number; page: number; excludes?: number[] }) =>
  withFirstPictures(await HubsNews.query({ hubsSlug: scope.hub?.slug, ...query }))

export function hubHasNews() {
  const { hasNews, disableNews } = scope.hub?.settings ?? {}
  return hasNews === true && disableNews !== true
}
