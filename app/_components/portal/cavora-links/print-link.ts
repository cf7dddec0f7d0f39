import type { Article } from '@/_core/data/records/article'

/** Pages that the app opens by itself. */
const ownPages = ['events-view', 'news-view', 'page-not-found', 'register']

/** Whether a page is offered at the foot of a screen, to whoever looks at it. */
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
