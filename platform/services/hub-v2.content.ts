/*
 * Answers read requests with lists and single records. Lists go through `paged` with an order, and
 * `sendRecord` finds most single records. News and pages share `sendPage`, which first drops the
 * entries that the request excludes. Both helpers take the list as an argument, so the caller
 * decides which entries can be seen.
 */
import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { courseOf } from './course.ts'

/** The part of the hub service for tags, news, pages, tiles on the home screen, and settings for phones. */
export const content = service()

interface Entry {
  id: number
  slug: string
}

/** Responds with the record of a list whose slug or id is `key`, or with a 404. */
export function sendRecord<T extends Entry>(c: Context, list: T[], key: string) {
  // Ids are compared as text because `key` comes from the URL. If one entry has the slug `12` and
  // another the id 12, the earlier one in the list wins.
  const found = list.find(({ id, slug }) => [String(id), slug].includes(key))
  return found ? c.json(found) : refuse(404, 'NOT_FOUND', key)
}

export const sendPage = (c: Context, list: Entry[]) => {
  // `excludes=3,8` becomes `['3', '8']`, which is why the ids are turned into text below.
  const excluded = c.req.query('excludes')?.split(',') ?? []
  const others = list.filter(({ id }) => !excluded.includes(String(id)))
  return paged(c, others, 'publishedAt: DESC')
}

content.get('/hubs/:hub/tags', (c) => paged(c, c.env.records.tags, 'name: ASC'))
content.get('/hubs/:hub/tags/:tag', (c) => sendRecord(c, c.env.records.tags, c.req.param('tag')))

content.get('/hubs/:hub/news', (c) => sendPage(c, c.env.records.news))
content.get('/hubs/:hub/news/:news', (c) => sendRecord(c, c.env.records.news, c.req.param('news')))

content.get('/hubs/:hub/pages', (c) => sendPage(c, c.env.records.pages))
content.get('/hubs/:hub/pages/:page', (c) =>
  sendRecord(c, c.env.records.pages, c.req.param('page')),
)

const coursePages = (c: Context) => c.env.records.coursePages[courseOf(c).slug] ?? []
const course = '/hubs/:hub/courses/:course'
content.get(`${course}/pages`, (c) => sendPage(c, coursePages(c)))
content.get(`${course}/pages/:page`, (c) => sendRecord(c, coursePages(c), c.req.param('page')))

content.get('/hubs/:hub/hooks', (c) => paged(c, c.env.records.hooks, 'order: ASC'))

/**
 * The handler reads only the platform, so the routes of the hub and of a course give the same
 * settings.
 */
const platformSettings = ['/hubs/:hub', course].map((above) => `${above}/mobile-settings/:platform`)
content.on('GET', platformSettings, (c) => {
  const settings = c.env.records.mobileSettings[c.req.param('platform')!]
  return settings ? c.json(settings) : refuse(404, 'PLATFORM_NOT_FOUND')
})
