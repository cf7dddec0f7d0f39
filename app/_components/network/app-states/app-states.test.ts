// @vitest-environment jsdom
import { effectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { SearchResult } from '@/_core/data/records/search-result'
import { parseChangeHeaders } from '@/_core/http/tenant-headers'
import { scope } from '@/_core/kernel/scope'
import { resetServices } from '@/_core/kernel/service'
import { ErrorReports } from '@/_core/reports/error-reports'
import { usePlatform } from '../../../../platform/for-unit-tests'
import { AppStatesModalController } from './app-states.modal.controller'
import { AppStatesService } from './app-states-service'

const platform = usePlatform()
const search = 'GET /qln/v2/hubs/demo/search'

beforeEach(async () => {
  await platform.signIn()
  scope.hub = { id: 1, slug: 'demo' }
})
afterEach(() => {
  vi.useRealTimers()
  resetServices()
})

const course = { slug: 'aid' }

// prettier-ignore
it.each<[Partial<SearchResult>, string, string, object]>([
  [{ type: 'EXAM', course }, 'step', 'app.course.classroom.read', { courseSlug: 'aid', stepId: 7 }],
  [{ type: 'SELF_PACED' }, 'course', 'app.course.home', { courseSlug: 'own', roomId: 7 }],
  [{ type: 'NEWS' }, 'blog', 'app.course.news.read', { courseSlug: 'own', newsSlug: 'own' }],
  [{ type: 'EVENTS', course }, 'event', 'app.course.events.read', { courseSlug: 'aid', eventsSlug: 'own' }],
  [{ type: 'PAGE' }, 'pages', 'app.pages', { pagePath: 'own' }],
  [{ type: 'PAGE', course }, 'pages', 'app.course.pages', { courseSlug: 'aid', pagePath: 'own' }],
  [{ type: 'FILE', libraryFileType: 'FILE_BASED', folder: { path: 'a' }, path: 'b' }, 'libraryFile', 'app.library.list', { filesId: 7, path: 'a' }],
  [{ type: 'FILE', libraryFileType: 'FILE_BASED', path: 'b' }, 'libraryFile', 'app.library.list', { filesId: 7, path: 'b' }],
])('turns the search result %j into a link of the type "%s"', (fields, type, name, params) => {
  const data = { id: 7, slug: 'own', ...fields } as SearchResult
  expect(AppStatesService().getState(data, { hubsSlug: 'demo' })).toEqual({
    data, id: 7, name, type, params: { hubsSlug: 'demo', ...params },
  })
})

it('loads the content of a stored link only once, but again after a failure', async () => {
  const find = () => AppStatesService().getItem({ hubsSlug: 'demo', id: 1204, types: 'step' })
  platform.answer(search, { status: 500, times: 1 })
  await expect(find()).rejects.toBeDefined()
  const [link] = await Promise.all([find(), find()])
  await find()
  expect(link.params).toEqual({ courseSlug: 'first-aid', stepId: 1204 })
  expect(platform.requestsTo(search)).toHaveLength(2)
})

it('shows the title of linked content in the new language after a change of language', async () => {
  const titleIn = async (languagesSlug: string) => {
    parseChangeHeaders({ languagesSlug })
    const link = await AppStatesService().getItem({ hubsSlug: 'demo', id: 12, types: 'course' })
    return (link.data as SearchResult).content?.title
  }
  expect(await titleIn('nl')).not.toBe(await titleIn('en'))
})

const openChooser = () => effectScope().run(AppStatesModalController)!
const page = (id: number, slug = `page-${id}`) => ({ id, slug, type: 'PAGE' })

it('searches for content to link to 300 ms after the last keystroke, and offers at most seven results, without home pages', async () => {
  const pages = [page(1, 'my-Home'), ...[2, 3, 4, 5, 6, 7, 8, 9].map((id) => page(id))]
  platform.answer(search, { status: 200, body: pages })
  const chooser = openChooser()
  vi.useFakeTimers()
  for (const term of ['a', 'ab']) {
    chooser.term = term
    chooser.searchSoon()
    vi.advanceTimersByTime(299)
  }
  vi.advanceTimersByTime(1)
  vi.useRealTimers()

  await expect.poll(() => chooser.results?.map(({ id }) => id)).toEqual([2, 3, 4, 5, 6, 7, 8])
  expect(platform.requestsTo(search).map(({ query }) => `${query}`)).toEqual([
    'limit=10&page=0&q=ab',
  ])
})

it('shows the content found by the latest search, and keeps showing it if the next search fails', async () => {
  const chooser = openChooser()
  platform.answer(search, { status: 200, body: [page(2)] })
  platform.answer(search, { status: 200, body: [page(1)], delay: 50, times: 1 })
  await Promise.all([chooser.search(), chooser.search()])
  platform.answer(search, { status: 500 })
  await chooser.search()
  expect(chooser).toMatchObject({ results: [{ id: 2 }], hasFailed: true })
})

it('reports a search result that cannot be linked, and does not let the user choose it', async () => {
  const notify = vi.fn()
  ErrorReports.replace({ metadata: {}, notify })
  platform.answer(search, { status: 200, body: [{ id: 1, type: 'PRODUCT' }] })
  const chooser = openChooser()
  await chooser.search()
  chooser.onSearchSelect(chooser.results![0]!)
  expect(chooser.chosen).toBeUndefined()
  expect(notify.mock.calls).toMatchObject([[{ message: "Cavora can't resolve AppStateType" }]])
})
