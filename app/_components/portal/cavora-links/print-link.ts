import type { Article } from '@/_core/data/records/article'

/** The slugs of pages that the app opens by itself, so they need no link. */
const ownPages = ['events-view', 'news-view', 'page-not-found', 'register']

/** Whether the footer shows a link to the page. That can depend on whether the user is signed in. */
export function printLink(
  { slug, status, menu, visibility }: Article,
  isLogged: boolean,
  removed: string[],
) {
  return (
    status === 'PUBLISHED' &&
    ['BOTH', 'BOTTOM_MENU'].includes(menu ?? '') &&
    ['BOTH', isLogged ? 'LOGGED_IN' : 'NOT_LOGGED_IN'].includes(visibility ?? '') &&
    ![...ownPages, ...removed].includes(slug)
  )
}
