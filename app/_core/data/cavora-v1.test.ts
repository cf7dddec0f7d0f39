import { beforeEach, describe, expect, it } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { changeDefaultHeaders, tenantHeaders } from '../http/tenant-headers'
import * as Store from './cavora-v1'

const platform = usePlatform()
beforeEach(Store.clearRecordStore)

it('loads the hub, and uses the country in the response for later requests', async () => {
  changeDefaultHeaders(tenantHeaders, { 'X-ORVN-Country': 'ww' })
  const [hub] = await Store.OC_Instance.findAll()
  expect(hub).toMatchObject({ slug: 'demo', legalName: 'Ravelinde Academy vzw' })
  expect(tenantHeaders['X-ORVN-Country']).toBe('be')
})

it('turns language tags such as "en" from the hub service into records', async () => {
  const { id: instanceId, country } = platform.records.hub
  const languages = await Store.OC_IN_RE_Language.findAll({
    instanceRegionId: 'public',
    instanceId,
    country,
  })
  expect(languages.map(({ value }) => value)).toEqual(platform.records.hubLanguages)
})

describe("the list of a hub's courses", () => {
  it('loads all courses of the hub, and adds an empty `ui` object to each for the widgets', async () => {
    const courses = await Store.OC_Course.findAll()
    expect(courses).toHaveLength(platform.records.courses.length)
    expect(courses[0]).toMatchObject({ slug: 'first-aid', isDummy: false, ui: {} })
  })

  it('returns a placeholder course if the hub has no courses', async () => {
    platform.records.courses = []
    const courses = await Store.OC_Course.findAll()
    expect(courses).toMatchObject([{ id: 0, slug: 'no-course', isDummy: true }])
  })

  it('does not cache a course list that failed to load, so that the next call requests it again', async () => {
    platform.answer('GET /qln/v1/course', { status: 200, body: {}, times: 1 })
    await expect(Store.OC_Course.findAll()).rejects.toMatchObject({ status: 500 })
    expect(await Store.OC_Course.findAll()).not.toHaveLength(0)
  })
})

it('lets visitors read the details of a course', async () => {
  const course = { courseId: 12 }
  const [legal] = await Store.OC_CO_Legal.findAll(course)
  expect(legal?.legalSettings?.['privacy-policy']).toBe(true)
  const [evaluator] = await Store.OC_CO_Evaluator.findAll({ ...course, page: 0, limit: 4 })
  expect(evaluator).toMatchObject({ total: 6, profile: { name: 'Tomas Verhulst' } })
  expect(await Store.OC_CO_Evaluator.find(42, { params: course })).toMatchObject({ id: 42 })
  expect(await Store.OC_CO_Mobile.findAll(course)).toMatchObject([
    { platform: 'ANDROID' },
    { platform: 'IOS' },
  ])
  const params = { courseId: 'first-aid', type: 'PAGE' }
  expect(await Store.OC_CO_Article.find('about', { params })).toMatchObject({ slug: 'about' })
  const [news] = await Store.OC_IN_Article.findAll({ type: 'NEWS', page: 0, limit: 2 })
  expect(news).toMatchObject({ isLast: false, totalElements: platform.records.news.length })
})

it('enrols a learner only once, and only with an invitation if the course needs one', async () => {
  await platform.signIn()
  const enrol = (courseId: number) => Store.OC_CO_Enroll.create({}, { params: { courseId } })
  await enrol(15)
  await expect(enrol(15)).rejects.toMatchObject({ data: { response: 'ALREADY_REGISTERED' } })
  await enrol(21)
  await platform.signIn(45)
  await expect(enrol(21)).rejects.toMatchObject({
    data: { error: 'ONLY_INVITED_PARTICIPANT_CAN_ENROLL_IN_THIS_COURSE' },
  })
})

it('lets a learner read the steps of a course, write in a discussion and hand in an exam', async () => {
  await platform.signIn()
  const steps = await Store.OC_CO_Step.findAll({ courseId: 12 })
  expect(steps[0]?.children.map(({ id }) => id)).toEqual([1202, 1203])
  const step = { courseId: 12, courseStepId: 1204 }
  const [files] = await Store.OC_CO_ST_Files.findAll(step)
  expect(files?.steps).toHaveLength(2)

  const params = { ...step, courseStepTopicId: 61 }
  const [first] = await Store.OC_CO_ST_TO_Argument.findAll({ ...params, limit: 1, page: 0 })
  expect(first).toMatchObject({ isLast: false, numberOfResponses: 1 })
  const { topic, id: parent } = first!
  const reply = { topic, parent, body: 'So would I.' }
  const { id } = (await Store.OC_CO_ST_TO_Argument.create(reply, { params }))!
  await Store.OC_CO_ST_TO_Argument.update(id, { ...reply, body: 'So did I.' }, { params })
  const find = () => Store.OC_CO_ST_TO_Argument.findAllOf(parent, { params })
  expect((await find()).map(({ body }) => body)).toContain('So did I.')
  await Store.OC_CO_ST_TO_Argument.destroy(id, { params })
  expect(await find()).toHaveLength(1)

  const exam = { params: { courseId: 12, courseStepId: 1207 } }
  const [rule] = await Store.OC_CO_ST_UN_Rule.findAll(exam.params)
  expect(rule?.lockedSteps?.[0]?.id).toBe(1208)
  const endpoint = 'exam/instance/submission/5'
  await Store.OC_CO_ST_EX_IN_Submission.create({ answer: [51] }, { ...exam, endpoint })
  await Store.OC_CO_ST_EX_IN_Submission.create({}, exam)
  expect(await Store.OC_CO_ST_EX_Instance.find(801, exam)).toMatchObject({
    status: 'WAIT_EVALUATION',
    submissions: [{ submission: 5, answers: [{ answer: { id: 51 } }] }],
  })
})
