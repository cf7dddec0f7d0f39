import type { Transition } from '@uirouter/core'
import { APP } from '@/_core/config/app'
import { HubsCoursesPages, HubsPages } from '@/_core/data/cavora-v2'
import type { Article } from '@/_core/data/records/article'
import { ignoreMissing } from '@/_core/http/classify-failure'
import type { StateRejection } from '@/_core/navigation/state-rejection'

/** The path of the page that the app opens in place of a missing one, if the hub or course provides it. */
const notFoundPath = 'page-not-found'

/** Loads the page of the hub for the path in the URL. */
export const ResolvePage = (change: Transition) =>
  resolvePage(change, APP.defaultState, ({ hubsSlug, pagePath }) =>
    HubsPages.get({ hubsSlug, hubsPagesId: pagePath }),
  )

/** Loads the page of a course for the path in the URL. */
export const ResolveCoursePage = (change: Transition) =>
  resolvePage(change, 'app.course.home', ({ hubsSlug, courseSlug, pagePath }) =>
    HubsCoursesPages.get({
      hubsSlug,
      hubsCoursesSlug: courseSlug,
      hubsCoursesPagesId: pagePath,
    }),
  )

type Params = Record<'hubsSlug' | 'courseSlug' | 'pagePath', string>

async function resolvePage(
  change: Transition,
  home: string,
  read: (params: Params) => Promise<Article>,
): Promise<Article> {
  const params = change.params() as Params
  const { pagePath } = params
  const goTo = (redirectTo: string, changes = {}): StateRejection => ({
    redirectTo,
    params: { ...params, ...changes },
  })

  // The paths "home", "events" and "news" name no page that editors have written. Redirect them to the app's
  // own screens.
  if (!pagePath || pagePath === 'home') throw goTo(home)
  if (pagePath === 'events' || pagePath === 'news') throw goTo(`app.${pagePath}.list`)

  const page = await read(params).catch(ignoreMissing)
  if (page?.content) return page

  if (pagePath !== notFoundPath) throw goTo(change.to().name!, { pagePath: notFoundPath })
  const isHub = home === APP.defaultState
  throw isHub ? goTo('app.errors.home', { errorId: 'state-not-found' }) : goTo(home)
}
