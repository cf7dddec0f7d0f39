// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { ENVIRONMENT } from '../config/environment'
import { resetServices } from '../kernel/service'
import { HttpOrvaneProfile, HttpOrvaneProfileProvider } from './http-orvane-profile'

const platform = usePlatform()
beforeEach(() => platform.signIn())
afterEach(resetServices)

type Call = (client: ReturnType<typeof HttpOrvaneProfile>) => Promise<unknown>
const data = { a: 1 }

/**
 * Calls the client and returns the request that it has sent. The local platform supports only some of these
 * requests, but records them all.
 */
async function requestOf(call: Call) {
  await call(HttpOrvaneProfile()).catch(() => undefined)
  const { method, path, query, body, headers } = platform.requests.find(
    ({ path }) => path !== '/reports',
  )!
  const line = `${method} ${path.replace('/profile/v2', '')}${query.size ? `?${query}` : ''}`
  return { line, body, type: headers['content-type'] }
}

it.each<[string, Call, object?]>([
  ['PUT /', (client) => client.update(data), { body: data }],
  ['GET /7?a=1', (client) => client.get(data, 7)],
  ['DELETE /', (client) => client.deactivate()],
  ['PUT /avatar/', ({ avatar }) => avatar.update(data)],
  ['PUT /7/avatar/', ({ avatar }) => avatar.update(data, 7)],
  ['DELETE /contacts/a%2Fb', ({ contacts }) => contacts.destroy('a/b')],
  ['PUT /7/works/3', ({ works }) => works.update(data, 3, 7)],
  ['GET /persons/7/languages', ({ languages }) => languages.get(data, 7)],
  ['PUT /privacy/', ({ privacy }) => privacy.update('ALL'), { body: 'ALL', type: 'text/plain' }],
  ['PUT /privacy/email/7', ({ privacy }) => privacy.update('ALL', 'email', 7)],
  [
    'PUT /organizations/7/teams/3',
    ({ organizations }) => organizations.teams.update(7, 3, data),
    { body: data },
  ],
  ['GET /professionals/me/specialties', ({ professionals }) => professionals.specialties.query()],
  [
    'GET /professionals/7/specialties',
    ({ professionals }) => professionals.specialties.query({}, 7),
  ],
])('the profile client sends the request %s', async (line, call, more) => {
  expect(await requestOf(call)).toMatchObject({ line, ...more })
})

it('caches a list of choices such as countries for all languages together, but does not cache a failure', async () => {
  const { country } = HttpOrvaneProfile().enumerator
  platform.answer('GET /profile/v2/locations/country', { status: 500, times: 1 })
  await expect(country('en')).rejects.toMatchObject({ status: 500 })
  expect(await country('en')).toBe(await country('fr'))
  expect(platform.requestsTo('GET /profile/v2/locations/country')).toHaveLength(2)
})

it('the profile client rejects invalid options, and sends its requests to the given URL', async () => {
  const { setOptions } = HttpOrvaneProfileProvider
  expect(() => setOptions('here' as never)).toThrow("it's an object")
  expect(() => setOptions({} as never)).toThrow('"api" value')
  setOptions({ api: ENVIRONMENT.api.profileV2, endpoint: '/old' })
  expect((await requestOf(({ searchIndex }) => searchIndex.create())).line).toBe('PUT /old/index')
})
