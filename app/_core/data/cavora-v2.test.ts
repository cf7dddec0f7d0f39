import { expect, it } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import * as Hub from './cavora-v2'

const platform = usePlatform()

const hub = { hubsSlug: 'demo' }
const course = { ...hub, hubsCoursesSlug: 'first-aid' }
const android = { oneSignalId: expect.any(String), senderId: '700700700700' }

it.each<[string, () => Promise<object>, object]>([
  [
    "the hub's settings",
    async () => (await Hub.HubsSettings.query(hub))[0]!,
    { type: 'DEFAULT_LOGGED_STATE' },
  ],
  ['the tags', async () => (await Hub.HubsTags.query(hub))[0]!, { slug: 'dementia' }],
  ['a tag', () => Hub.HubsTags.get({ ...hub, hubsTagsSlug: 'families' }), { name: 'Families' }],
  ['the news', () => Hub.HubsNews.query({ ...hub, limit: 2 }), { length: 2, isLast: false }],
  [
    'a news article',
    () => Hub.HubsNews.get({ ...hub, hubsNewsId: 'forty-homes' }),
    { hubsNewsId: 205 },
  ],
  [
    'upcoming events',
    () => Hub.HubsEvents.query({ ...hub, onlyFuture: true, excludes: [301], limit: 2 }),
    { length: 2, 0: { slug: 'night-shift-live' } },
  ],
  ['a page', () => Hub.HubsPages.get({ ...hub, hubsPagesId: 'about' }), { slug: 'about' }],
  [
    'a course page',
    () => Hub.HubsCoursesPages.get({ ...course, hubsCoursesPagesId: 'about' }),
    { id: 421 },
  ],
  [
    'the tiles that link to other pages (hooks)',
    async () => (await Hub.HubsHooks.query(hub))[0]!,
    { size: 'HALF' },
  ],
  [
    "the hub's settings for phones",
    () => Hub.HubsMobileSettings.get({ ...hub, hubsMobileSettingsPlatform: 'Android' }),
    android,
  ],
  [
    "a course's settings for phones",
    () =>
      Hub.HubsCoursesMobileSettings.get({
        ...course,
        hubsCoursesMobileSettingsPlatform: 'Android',
      }),
    android,
  ],
  [
    'the courses',
    async () => (await Hub.HubsCourses.query(hub))[0]!,
    { slug: 'first-aid', tags: { length: 0 } },
  ],
  [
    'search results',
    async () => (await Hub.HubsSearch.query({ ...hub, q: 'chokes', types: ['step'] }))[0]!,
    { id: 1208, course: { slug: 'first-aid' } },
  ],
  [
    'the content that has certain tags',
    () => Hub.HubsSearch.query({ ...hub, tags: ['dementia', 'families'], areTagsExclusive: true }),
    { length: 1 },
  ],
  [
    'a certificate',
    () => Hub.Certificates.get({ certificatesIdentifier: 'RA-2041-DEMENTIA' }),
    { profile: { profile: { name: 'Lucas Dewinter' } } },
  ],
])('lets a visitor read %s', async (_, read, expected) => {
  expect(await read()).toMatchObject(expected)
})

it('requests more time in a course, and lists the request afterwards', async () => {
  await platform.signIn()
  const request = Hub.HubsCoursesTimeExtension.create({ ...course, reason: 'Illness' })
  expect(await request.save()).toMatchObject({
    ...course,
    reason: 'Illness',
    status: 'PENDING',
  })
  expect(await Hub.HubsCoursesTimeExtension.query(course)).toHaveLength(1)
})

it('issues a certificate, whose file is available a moment later', async () => {
  await platform.signIn()
  const step = { ...course, hubsCoursesStepsId: 1210 }
  const read = () => Hub.HubsCoursesStepsCertificate.query(step)
  await expect(read()).rejects.toMatchObject({ status: 404 })
  await Hub.HubsCoursesStepsCertificate.create(step).save()
  expect((await read())[0]?.fileId).toBeUndefined()
  expect((await read())[0]?.fileId).toBeGreaterThan(0)
})

it('adds files to a library only for users who may write to it', async () => {
  const upload = {
    content: { title: 'Ward plan' },
    fileId: 9001,
    fileType: 'PDF',
    libraryFileType: 'FILE_BASED' as const,
    type: 'FILE' as const,
  }
  const add = () => Hub.HubsLibraries.list([upload], { ...hub, path: 'posters' }).save()
  await platform.signIn()
  await expect(add()).rejects.toMatchObject({ status: 403 })
  await platform.signIn(43)
  await add()
  const posters = await Hub.HubsLibraries.query({ ...hub, path: 'posters' })
  expect(posters.map(({ content }) => content?.title)).toContain('Ward plan')
  expect(await Hub.HubsLibrariesFolder.get({ ...hub, slug: 'posters' })).toMatchObject({ id: 502 })
  const step = { ...course, hubsCoursesStepsId: 1204 }
  expect(await Hub.HubsCoursesLibraries.query(course)).toHaveLength(1)
  expect(await Hub.HubsCoursesStepsLibraries.query(step)).toHaveLength(1)
})

it('invites people to a course, a network and an event', async () => {
  await platform.signIn(43)
  const [lucas] = await Hub.HubsParticipants.query({ ...hub, q: 'lucas' })
  const person = { ...hub, hubsParticipantsId: lucas!.id }
  await Hub.HubsParticipantsCourses.create({
    ...person,
    hubsParticipantsCoursesSlug: 'last-phase',
    administrator: false,
    evaluator: false,
    course: { id: 17, slug: 'last-phase' },
    message: 'This one is for you.',
  }).save()
  const network = { ...person, hubsParticipantsSocialnetworksId: 32, message: 'Join us.' }
  await Hub.HubsParticipantsSocialnetworks.create(network).save()
  const enrolments = await Hub.HubsParticipantsCourses.query(person)
  expect(enrolments.map(({ slug }) => slug)).toEqual(['living-with-dementia', 'last-phase'])
  expect(await Hub.HubsParticipantsSocialnetworks.query(person)).toHaveLength(2)

  const event = { ...hub, hubsEventsSlug: 'open-evening' }
  const found = await Hub.HubsParticipantsSearch.query({ ...hub, q: 'noor' })
  await Hub.HubsEventsInvite.list(
    [{ id: found[0]!.id, joinUrl: 'https://a.example/' }],
    event,
  ).save()
  const webinar = () => Hub.HubsEventsWebinar.query(event)
  expect((await webinar())[0]?.webinar).toBeUndefined()
  expect((await webinar())[0]?.webinar).toBe('open-evening')

  const isFree = { ...event, hubsEventsInviteUrlId: 'open' }
  await Hub.HubsEventsInviteUrl.probe(isFree)
  await Hub.HubsEventsInviteUrl.create({ ...event, slug: 'open' }).save()
  await expect(Hub.HubsEventsInviteUrl.probe(isFree)).rejects.toMatchObject({ status: 409 })
})

it('returns the permission of the user in a network, or a 404 if there is none', async () => {
  await platform.signIn()
  const read = (hubsSocialnetworksId: number) =>
    Hub.HubsSocialNetworksParticipants.get({
      ...hub,
      hubsSocialnetworksId,
      hubsSocialnetworksParticipantsId: 'me',
    })
  expect(await read(32)).toMatchObject({ readOnly: true })
  await expect(read(99)).rejects.toMatchObject({ status: 404 })
})
