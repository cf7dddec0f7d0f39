import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { watchEffect } from 'vue'
import { changeDefaultHeaders, tenantHeaders } from '../../http/tenant-headers'
import { OC_IN_Article } from '../cavora-v1'
import * as Hub from '../cavora-v2'
import { useService } from '../for-tests'
import { ProfilesV3Following } from '../profile-v3'
import * as Social from '../social-v1'
import * as Webinars from '../webinars'

const service = useService()

const hub = { hubsSlug: 'demo' }
const event = { ...hub, hubsEventsSlug: 'spring' }
const step = { ...hub, hubsCoursesSlug: 'first-aid', hubsCoursesStepsId: 34 }
const poll = { webinarsToken: 'w', webinarsPollsToken: 'p' }
const follow = { profilesId: 42, socialnetwork: [501, 502] }
const like = {
  instancesId: 501,
  instancesThreadsToken: 'a/b',
  instancesThreadsReactionsType: 'like',
}

describe('a model sends requests for its records', () => {
  beforeEach(() => void (service.answer.data = [{ id: 7, type: 'NEWS' }]))

  it.each<[string, unknown, () => Promise<unknown>]>([
    [
      'GET /qln/v2/hubs/demo/events/?limit=20&page=0',
      undefined,
      () => Hub.HubsEvents.query({ ...hub, limit: 20, page: 0 }),
    ],
    [
      'GET /qln/v2/hubs/demo/search/?page=0&types=NEWS,PAGE',
      undefined,
      () => Hub.HubsSearch.query({ ...hub, q: '', types: ['NEWS', 'PAGE'], tags: [], page: 0 }),
    ],
    [
      'GET /qln/v2/hubs/demo/pages/care%2Fnight',
      undefined,
      () => Hub.HubsPages.get({ ...hub, hubsPagesId: 'care/night' }),
    ],
    [
      'GET /qln/v2/hubs/demo/libraries-folder/?slug=%2Fposters',
      undefined,
      () => Hub.HubsLibrariesFolder.get({ ...hub, slug: '/posters' }),
    ],
    [
      'POST /qln/v2/hubs/demo/courses/first-aid/steps/34/certificate/',
      [{}],
      () => Hub.HubsCoursesStepsCertificate.create(step).save(),
    ],
    [
      'POST /qln/v2/hubs/demo/events/spring/invite-url/',
      { slug: 'spring26' },
      () => Hub.HubsEventsInviteUrl.create({ ...event, slug: 'spring26' }).save(),
    ],
    [
      'POST /qln/v2/hubs/demo/events/spring/invite/',
      [
        { id: 42, joinUrl: '/' },
        { email: 'a@b.c', joinUrl: '/' },
      ],
      () =>
        Hub.HubsEventsInvite.list(
          [
            { id: 42, joinUrl: '/' },
            { email: 'a@b.c', joinUrl: '/' },
          ],
          event,
        ).save(),
    ],
    [
      'PUT /qln/v2/hubs/demo/libraries/?path=posters',
      [{ id: 5 }],
      () =>
        Hub.HubsLibraries.list([{ id: 5 }], { ...hub, path: 'posters' }).save({ isUpdate: true }),
    ],
    [
      'PUT /qln/v2/hubs/demo/participants/42/courses/first-aid',
      { administrator: false, message: 'Come' },
      () =>
        Hub.HubsParticipantsCourses.create({
          ...hub,
          hubsParticipantsId: 42,
          hubsParticipantsCoursesSlug: 'first-aid',
          administrator: false,
          message: 'Come',
        }).save(),
    ],
    [
      'POST /profile/v3/profiles/42/following/?socialnetwork=501,502',
      [{ socialnetwork: [501, 502] }],
      () => ProfilesV3Following.create(follow).save(),
    ],
    [
      'DELETE /profile/v3/profiles/42/following/?socialnetwork=501,502',
      [{ socialnetwork: [501, 502] }],
      () => ProfilesV3Following.create(follow).destroy(),
    ],
    [
      'PUT /social/v1/instances/501/threads/a%2Fb/reactions/like',
      {},
      () => Social.SocialInstancesThreadsReactions.create(like).save(),
    ],
    [
      'DELETE /social/v1/instances/501/threads/a%2Fb/reactions/like',
      {},
      () => Social.SocialInstancesThreadsReactions.create(like).destroy(),
    ],
    [
      'POST /social/v1/webinars/w/polls/p/open/',
      [{}],
      () => Webinars.SocialWebinarsPollsOpen.create(poll).save(),
    ],
  ])('sends the request %s', async (request, body, call) => {
    await call()
    expect(service.last()).toEqual([request, body])
  })

  it('rejects a key such as ".." that would change the path of the URL', async () => {
    await expect(Hub.HubsPages.get({ ...hub, hubsPagesId: '..' })).rejects.toThrow('No address')
    await expect(OC_IN_Article.find('..')).rejects.toThrow('No address')
  })

  it('saves a record as it was when `save` was called, even if it changes before the request is sent', async () => {
    const question = Webinars.SocialWebinarsRoomsMessages.create({ message: 'Why?' })
    const saving = question.save()
    question.message = ''
    await saving
    expect(service.last()[1]).toEqual([{ message: 'Why?' }])
  })
})

it('sends the tenant to the hub service only, and no token when a certificate is checked', async () => {
  changeDefaultHeaders(tenantHeaders, { 'X-ORVN-Cavora': 'demo' })
  service.answer.data = [{ slug: 'night', tag: 'night', identifier: 'abc' }]
  await Hub.HubsTags.query(hub)
  await Social.SocialHashtags.query({ instancesId: 501, hashtag: 'night' })
  await Hub.Certificates.get({ certificatesIdentifier: 'abc' })
  expect(service.seen.map(({ headers }) => headers.get('X-ORVN-Cavora'))).toEqual([
    'demo',
    null,
    'demo',
  ])
  expect(service.seen.map(({ hasAuthentication }) => hasAuthentication)).toEqual([
    true,
    true,
    false,
  ])
})

it('logs in development which field is missing if a response contains no valid record', async () => {
  vi.stubEnv('MODE', 'development')
  onTestFinished(() => void vi.unstubAllEnvs())
  const log = vi.spyOn(console, 'error').mockReturnValue()
  onTestFinished(() => log.mockRestore())
  service.answer.data = [{ name: 'Night' }]
  await expect(Hub.HubsTags.query(hub)).rejects.toThrow('Unexpected answer')
  await expect(Hub.HubsTags.get({ ...hub, hubsTagsSlug: 'night' })).rejects.toThrow()
  expect(log.mock.calls).toEqual([
    [expect.stringContaining('/hubs/demo/tags/.'), 'slug'],
    [expect.stringContaining('/hubs/demo/tags/night.'), 'slug'],
  ])
})

describe('a model converts the records that it loads', () => {
  it("adds the path parameters of the URL and the record's own key to a loaded record", async () => {
    service.answer.data = { id: 5, slug: 'spring' }
    const news = await Hub.HubsNews.get({ ...hub, hubsNewsId: 'spring' })
    expect(news).toMatchObject({ ...hub, hubsNewsId: 5 })
    await news.destroy()
    expect(service.last()[0]).toBe('DELETE /qln/v2/hubs/demo/news/5')
  })

  it('turns the tags of a news article into tag records, and missing tags into an empty list', async () => {
    const tags = [{ id: 3, slug: 'night', name: 'Night' }, 'First aid']
    service.answer.data = [{ id: 1, tags }, { id: 2 }]
    const [tagged, untagged] = await Hub.HubsNews.query(hub)
    expect([...(tagged?.tags ?? [])]).toMatchObject([
      { ...hub, hubsTagsSlug: 'night', name: 'Night' },
      { ...hub, hubsTagsSlug: 'first-aid', name: 'First aid' },
    ])
    expect(untagged?.tags).toHaveLength(0)
  })

  it('fills the missing fields of a loaded record with the default values of its model', async () => {
    service.answer.data = [{ id: 1, size: 'FULL' }]
    const [first, second] = [await Hub.HubsHooks.query(hub), await Hub.HubsHooks.query(hub)].flat()
    expect(first).toMatchObject({ size: 'FULL', platform: 'ALL', parameters: {} })
    expect(first?.parameters).not.toBe(second?.parameters)
  })

  it('adds the URL of the avatar to a participant with a profile', async () => {
    service.answer.data = [{ id: 1, profile: { id: 42 } }, { id: 2 }]
    const [known, invited] = await Hub.HubsParticipantsSearch.query({ ...hub, q: 'no' })
    expect(known?.profile?.avatar).toMatch(
      /\/profile\/v2\/42\/avatar\?smart=true&height=96&width=96$/,
    )
    expect(invited?.profile).toBeUndefined()
  })
})

describe('a list of a model keeps track of the loaded records', () => {
  const header = 'limit=1;page=0;total-elements=2;is-last=false'

  it('appends each loaded page to the list, and takes over the pagination of that page', async () => {
    const news = Hub.HubsNews.list()
    const states: boolean[] = []
    watchEffect(() => states.push(news.$pending), { flush: 'sync' })

    service.answer = { data: [{ id: 1 }], headers: { 'x-orvn-pagination': header } }
    const page = await news.query({ ...hub, limit: 1, page: 0 })
    expect(page[0]).toBe(news[0])
    expect(news).toMatchObject({ ...hub, isLast: false, totalElements: 2, total: 2 })
    service.answer.data = [{ id: 2 }]
    await news.query({ ...hub, limit: 1, page: 1 })
    expect(news.map(({ id }) => id)).toEqual([1, 2])
    expect(states).toEqual([false, true, false, true, false])

    news.reset()
    expect([news.length, news.limit]).toEqual([0, 1])
  })

  it('drops removed records from their list, and leaves the list out of the JSON of a record', async () => {
    service.answer.data = [{ id: 1 }, { id: 2 }, { id: 3 }]
    const items = Hub.HubsLibraries.list()
    await items.query({ ...hub, path: '/' })
    expect(JSON.parse(JSON.stringify(items[0]))).toEqual({
      ...hub,
      id: 1,
      hubsLibrariesId: 1,
      tags: [],
    })

    await items.remove([items[1]!])
    expect(service.last()).toEqual(['DELETE /qln/v2/hubs/demo/libraries/', [{ id: 2, tags: [] }]])
    expect(items.map(({ id }) => id)).toEqual([1, 3])
    await items.remove()
    expect(items).toHaveLength(0)
  })

  it('leaves a list unchanged and no longer pending if the next page fails to load', async () => {
    service.answer.status = 503
    const news = Hub.HubsNews.list()
    await expect(news.query(hub)).rejects.toMatchObject({ status: 503 })
    expect([news.length, news.$pending]).toEqual([0, false])
  })
})
