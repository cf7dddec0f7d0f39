import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { courseOf } from './course.ts'

export const articles = service()

/**
 * Returns the pages, news or events that a request asks for. A course has pages of its own, but no news or
 * events.
 */
function articlesOf(c: Context) {
  const { news, events, pages, coursePages } = c.env.records
  const course = c.req.param('course') && courseOf(c).slug
  switch (c.req.query('type')) {
    case 'NEWS':
      return course ? [] : news
    case 'EVENTS':
      return course ? [] : events
    case 'PAGE':
      return course ? (coursePages[course] ?? []) : pages
    default:
      return refuse(400, 'BAD_REQUEST', 'type')
  }
}

articles.on('GET', ['/instance/article', '/course/:course/article'], (c) =>
  paged(c, articlesOf(c), 'date: DESC'),
)

articles.on('GET', ['/instance/article/:slug', '/course/:course/article/:slug'], (c) => {
  const article = articlesOf(c).find(({ slug }) => slug === c.req.param('slug'))
  return article ? c.json(article) : refuse(404, 'ARTICLE_NOT_FOUND')
})
