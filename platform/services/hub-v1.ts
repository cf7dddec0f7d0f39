import { recordBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'
import { session } from '../rules/session.ts'
import { inLanguage } from '../rules/language.ts'
import { tenant } from '../rules/tenant.ts'
import { articles } from './hub-v1.articles.ts'
import { courses } from './hub-v1.courses.ts'
import { discussions } from './hub-v1.discussions.ts'
import { exams } from './hub-v1.exams.ts'
import { steps } from './hub-v1.steps.ts'
import { memberOf } from './member.ts'

/**
 * The older version of the hub service, which the app still uses, for example for exams and discussion
 * boards.
 */
export const hubV1 = service(session, tenant, inLanguage)
  .route('/', articles)
  .route('/', courses)
  .route('/', steps)
  .route('/', discussions)
  .route('/', exams)

hubV1.get('/instance', (c) => {
  const { hub, hubContents } = c.env.records
  const [language = ''] = c.req.header('X-ORVN-Language')?.split('-') ?? []
  const content = { ...hub.content, ...hubContents[language] }
  return c.json([{ ...hub, content, ...memberOf(c).rights }])
})

hubV1.get('/instance/region', (c) => c.json(c.env.records.regions))

hubV1.get('/instance/region/public/language', (c) => {
  const { hub, hubLanguages } = c.env.records
  if (c.req.query('instanceId') !== String(hub.id)) refuse(404, 'CAVORA_NOT_FOUND')
  if (c.req.query('country') !== hub.country) refuse(404, 'REGION_NOT_FOUND')
  return c.json(hubLanguages)
})

const noRole = { scholar: false, evaluator: false, administrator: false }

hubV1.get('/course', (c) => {
  const roles = memberOf(c).courses
  const courses = c.env.records.courses.map((course) => ({
    ...course,
    ...(roles[course.slug] ?? noRole),
  }))
  return c.json({ courses, numberOfPages: 1, total: courses.length })
})

/**
 * Whether a value describes a screen: the name of its router state and the parameters. These must not contain
 * the hub, the country or the language, which are part of every URL.
 */
function isScreen(value: unknown) {
  const { name, params } = (value ?? {}) as { name?: unknown; params?: object }
  const slugs = ['hubsSlug', 'countriesSlug', 'languagesSlug']
  return typeof name === 'string' && !slugs.some((slug) => slug in (params ?? {}))
}

hubV1.post('/profile/track/navigation', async (c) => {
  const ends = Object.entries(await recordBody(c))
  const isMove = ends.every(([end, screen]) => ['from', 'to'].includes(end) && isScreen(screen))
  if (ends.length === 0 || !isMove) refuse(400, 'BAD_REQUEST')
  return c.body(null, 204)
})
