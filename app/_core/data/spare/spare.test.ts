import { expect, it } from 'vitest'
import { OC_CO_Step, OC_Course } from '../cavora-v1'
import { HubsCourses } from '../cavora-v2'
import * as Nested from '../cavora-v2.nested'
import { useService } from '../for-tests'
import * as CourseModels from './course-models'
import * as CourseResources from './course-resources'
import * as HubModels from './hub-models'
import * as HubResources from './hub-resources'
import { linksOf } from './links'
import { OC_Sitemap } from './oc-sitemap'
import * as SocialModels from './social-models'

const service = useService()

/** Returns the given URL parameters, each with the value 1 that the expected URLs contain. */
const ones = (address: string) =>
  Object.fromEntries([...address.matchAll(/\b\w+/g)].map(([key]) => [key, 1]))

it.each<[string, () => Promise<unknown>]>([
  [
    '/qln/v2/hubs/demo?fields=courses',
    () => HubModels.Hubs.probe({ hubsSlug: 'demo', fields: 'courses' }),
  ],
  [
    '/qln/v2/hubs/demo/evaluations/?status=OPEN',
    () => HubModels.HubEvaluations.probe({ hubsSlug: 'demo', status: 'OPEN' }),
  ],
  [
    '/qln/v2/hubs/1/courses/1/events/1/invite-url/',
    () =>
      CourseModels.HubsCoursesEventsInviteUrl.probe(
        ones('hubsSlug hubsCoursesSlug hubsCoursesEventsSlug'),
      ),
  ],
  [
    '/social/v1/chats/1/history/?page=1',
    () => SocialModels.SocialChatsHistory.probe(ones('chatsId page')),
  ],
  [
    '/qln/v1/course/1/step/1/exam/instance/1/evaluation/finish',
    () =>
      CourseResources.OC_CO_ST_EX_IN_EV_Finish.findAll(
        ones('courseId courseStepId courseStepExamInstanceId'),
      ),
  ],
  ['/qln/v1/profile/me/instance/active', () => HubResources.OC_PR_ME_IN_Active.findAll()],
  [
    '/qln/v1/theme/1/template/1/dark',
    () => HubResources.OC_TH_TE_Slug.find('dark', { params: ones('themeId themeTemplateId') }),
  ],
  ['/qln/v1/sitemap', () => OC_Sitemap().get()],
  ['/qln/v1/sitemap/demo/be', () => OC_Sitemap().get('demo', '/be')],
])('sends a GET request to %s', async (address, ask) => {
  await ask()
  expect(service.last()[0]).toBe(`GET ${address}`)
})

const words = (text: string) => text.toLowerCase().replace(/[^a-z]/g, '')
const askedPath = () => service.last()[0].replace(/^GET \/\w+\/v\d|\?.*/g, '')

it.each(Object.entries({ ...Nested, ...HubModels, ...CourseModels, ...SocialModels }))(
  'gives the model %s the URL that matches its name',
  async (name, model) => {
    await model.probe({})
    expect(words(askedPath())).toBe(words(name.replace(/^Social/, '').replace(/^Hub(?!s)/, 'Hubs')))
  },
)

it.each(Object.entries({ ...CourseResources, ...HubResources }))(
  'gives the resource %s the URL that matches its name',
  async (name, resource) => {
    await resource.findAll({}, { bypassCache: true })
    // The URL of the resource `OC_TH_TE_Slug` does not end in "slug", although its name does.
    const segments = `${askedPath()}${name === 'OC_TH_TE_Slug' ? '/slug' : ''}`
      .split('/')
      .filter(Boolean)
    const tags = segments
      .slice(0, -1)
      .map((word) => (word === 'statistics' ? 'sa' : word.slice(0, 2)))
    expect(words(name)).toBe(words(`oc${tags.join('')}${segments.at(-1)}`))
  },
)

it('returns the steps of a participant as a tree', async () => {
  service.answer = { data: [{ id: 2, parentId: 1 }, { id: 1 }] }
  const steps = await CourseResources.OC_CO_PA_Steps.findAll({
    courseId: 12,
    courseParticipantId: 41,
  })
  expect(steps).toMatchObject([
    { id: 1, courseParticipantId: 41, children: [{ courseParticipantStepId: 2 }] },
  ])
})

it('finds the cached parent and children of a record, but not those of another record', async () => {
  service.answer = { data: { courses: [{ id: 12, slug: 'first-aid' }] } }
  const [course] = await OC_Course.findAll()
  service.answer = { data: [{ id: 1 }] }
  const [step] = await OC_CO_Step.findAll({ courseId: 12 })
  const [theme] = await CourseResources.OC_CO_Theme.findAll({ courseId: 12 })
  service.answer = { data: [{ id: 2 }] }
  await OC_CO_Step.findAll({ courseId: 13 })

  const links = await linksOf(OC_Course, course!)
  expect(links).toMatchObject({ courseSteps: [step], courseThemes: theme, courseArticlesHome: [] })
  expect((await linksOf(OC_CO_Step, step!)).course).toBe(course)
  OC_CO_Step.ejectAll()
  expect((await linksOf(OC_Course, course!)).courseSteps).toEqual([])
})

it('turns lists within a course, such as its permissions, into lists of their own models, and leaves out missing ones', async () => {
  const permissions = [
    { id: 1, role: 'ADMINISTRATOR', hasAccess: false },
    { id: 2, role: 'ADMINISTRATOR', hasAccess: true },
  ]
  const reports = [{ topic: 'scores', exports: [{ id: 5 }] }]
  service.answer = { data: { slug: 'first-aid', permissions, reports } }
  const course = await HubsCourses.get({ hubsSlug: 'demo', hubsCoursesSlug: 'first-aid' })

  expect(course.permissions?.canAccess('ADMINISTRATOR')?.id).toBe(2)
  expect(course.permissions?.canAccess(['SCHOLAR'])).toBeUndefined()
  expect(course.permissions?.map((permission) => permission.canAccess())).toEqual([false, true])
  expect(course.reports?.[0]?.exports?.[0]).toMatchObject({
    hubsCoursesSlug: 'first-aid',
    hubsCoursesReportsTopic: 'scores',
  })
  expect(JSON.stringify(course)).not.toContain('reminders')
})
