import type { AppStateLink } from '../../../app/_core/data/records/app-state-link.ts'

const link = (
  type: AppStateLink['type'],
  id: number,
  name: string,
  params: object,
): AppStateLink[] => [{ id, type, name, params: { hubsSlug: 'demo', ...params } }]

/**
 * Examples of the links to a screen that members can attach to an entry, one for each type of target. A link
 * does not contain the target's title, because the app of the reader loads it.
 */
export const links = {
  course: link('course', 15, 'app.course.home', { courseSlug: 'living-with-dementia', roomId: 15 }),
  step: link('step', 1202, 'app.course.classroom.read', { courseSlug: 'first-aid', stepId: 1202 }),
  news: link('blog', 202, 'app.course.news.read', {
    courseSlug: 'the-pocket-card',
    newsSlug: 'the-pocket-card',
  }),
  event: link('event', 302, 'app.course.events.read', {
    courseSlug: 'open-evening',
    eventsSlug: 'open-evening',
  }),
  page: link('pages', 411, 'app.pages', { pagePath: 'faq' }),
  file: link('libraryFile', 512, 'app.library.list', { filesId: 512, path: 'protocols' }),
}
