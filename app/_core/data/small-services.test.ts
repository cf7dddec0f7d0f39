import { expect, it } from 'vitest'
import { useService } from './for-tests'
import {
  OrvaneChain,
  OrvaneChainPagination,
  OrvaneFiles,
  OrvaneNotifications,
  OrvaneProfile,
  OrvaneTranslate,
} from './small-services'

const service = useService()

it.each([
  ['GET /files/v1/55', () => OrvaneFiles().one('', 55).identifiedBy('id').get()],
  [
    'POST /profile/v3/profiles/a%2Fb/contacts',
    () => OrvaneProfile().one('profiles', 'a/b').all('contacts').post({}),
  ],
  [
    'DELETE /profile/v3/contacts/3',
    () => OrvaneProfile().all('contacts').of({ id: 3, token: 'x' }).remove(),
  ],
  [
    'PUT /not/v2/settings/u1',
    () => OrvaneNotifications().all('settings').of({ uuid: 'u1' }).put({}),
  ],
  [
    'PATCH /chain/v2/executions/t1',
    () => OrvaneChain().all('executions').of({ id: 3, token: 't1' }).patch({}),
  ],
])('sends the request %s for a call of a small service', async (request, call) => {
  await call()
  expect(service.last()[0]).toBe(request)
})

it('returns only the list from the response with the languages, and other responses unchanged', async () => {
  const data = { token: 't1', languages: [{ token: 'en' }] }
  service.answer.data = data
  expect(await OrvaneTranslate().all('language').getList()).toEqual(data.languages)
  expect(await OrvaneTranslate().all('language').get()).toEqual(data)
  expect(await OrvaneTranslate().all('PRODUCTION').getList()).toEqual([data])
})

it("sends the app's name to the service for care programmes, and returns the pagination header of its response", async () => {
  const answer = { data: [{ token: 't1' }], headers: { 'x-orvn-pagination': 'total-pages=2' } }
  service.answer = answer
  const executions = OrvaneChainPagination().all('executions-completed')
  const { data, headers } = await executions.getList({ page: 0 })
  expect([data, headers.get('x-orvn-pagination')]).toEqual([answer.data, 'total-pages=2'])
  expect(Object.fromEntries(service.seen[0]!.headers)).toMatchObject({
    'x-orvn-app-name': 'orvane-cavora',
    'x-orvn-app-platform': 'mobile',
    'x-orvn-app-version': '2.25.0',
  })
  expect(await OrvaneChain().all('executions').getList()).toEqual(answer.data)
})
