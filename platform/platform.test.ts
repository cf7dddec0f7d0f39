import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { localDeployment as deployment } from '../settings/deployment.ts'
import { createPlatform } from './platform.ts'
import { demoSignIn } from './records/people.ts'

const platform = createPlatform()
const api = deployment.CAVORA_API_HOST
const tenant = { 'X-ORVN-Cavora': 'demo', 'X-ORVN-Country': 'be', 'X-ORVN-Language': 'en' }
const json = { ...tenant, 'Content-Type': 'application/json' }
const client = {
  Authorization: `Basic ${btoa(`${deployment.CAVORA_CLIENT_ID}:${deployment.CAVORA_CLIENT_SECRET}`)}`,
}

async function ask(request: string, headers: Record<string, string> = {}, body?: BodyInit) {
  const [method, path] = request.split(' ')
  const answer = await platform.fetch(new Request(api + path, { method, headers, body }))
  const text = await answer.text()
  return { status: answer.status, headers: answer.headers, body: text && JSON.parse(text) }
}

async function grant(fields: Record<string, string>) {
  const { body } = await ask(
    'POST /authorization/v1/oauth/token',
    client,
    new URLSearchParams(fields),
  )
  return body
}

const signIn = () => grant({ grant_type: 'password', ...demoSignIn })
const bearer = (session: { access_token: string; token_type: string }) => ({
  Authorization: `${session.token_type} ${session.access_token}`,
})

beforeEach(() => platform.reset())
afterEach(() => void vi.useRealTimers())

describe('a request that a service would not accept', () => {
  const form = (fields: Record<string, string>) => new URLSearchParams(fields)
  const { 'X-ORVN-Country': _, ...noCountry } = tenant

  it.each<[string, Record<string, string>, BodyInit | undefined, number, string]>([
    ['GET /qln/v1/instance', {}, undefined, 400, 'TENANT_HEADER_MISSING'],
    ['GET /qln/v2/hubs/demo/settings/', noCountry, undefined, 400, 'TENANT_HEADER_MISSING'],
    [
      'GET /qln/v1/instance',
      { ...tenant, 'X-ORVN-Country': 'BE' },
      undefined,
      400,
      'TENANT_HEADER_NOT_LOWER_CASE',
    ],
    [
      'GET /qln/v1/instance',
      { ...tenant, 'X-ORVN-Cavora': 'other' },
      undefined,
      404,
      'CAVORA_NOT_FOUND',
    ],
    ['GET /qln/v2/hubs/other/settings/', tenant, undefined, 404, 'CAVORA_NOT_FOUND'],
    ['GET /qln/v2/hubs/demo/courses/other/settings/', tenant, undefined, 404, 'COURSE_NOT_FOUND'],
    ['GET /profile/v3/', tenant, undefined, 400, 'TENANT_HEADER_NOT_ALLOWED'],
    ['GET /profile/v3/', {}, undefined, 401, 'UNAUTHORIZED'],
    [
      'GET /profile/v3/',
      { Authorization: 'bearer made.up.token' },
      undefined,
      401,
      'INVALID_TOKEN',
    ],
    [
      'GET /qln/v1/instance',
      { ...tenant, Authorization: 'bearer' },
      undefined,
      401,
      'INVALID_TOKEN',
    ],
    ['GET /files/v1/700/view?access_token=made-up', {}, undefined, 401, 'INVALID_TOKEN'],
    [
      'POST /authorization/v1/oauth/token',
      { Authorization: 'Basic eDp5' },
      form({}),
      401,
      'INVALID_CLIENT',
    ],
    ['POST /authorization/v1/oauth/token', client, '{}', 400, 'BODY_NOT_A_FORM'],
    [
      'POST /authorization/v1/oauth/token',
      client,
      form({ ...demoSignIn, grant_type: 'password', password: 'x' }),
      400,
      'BAD_CREDENTIALS',
    ],
    [
      'POST /authorization/v1/oauth/check_token',
      client,
      form({ token: 'made-up' }),
      400,
      'INVALID_TOKEN',
    ],
    ['POST /qln/v1/profile/track/navigation', json, '[]', 400, 'BODY_NOT_A_RECORD'],
    [
      'POST /qln/v1/profile/track/navigation',
      json,
      '{"to":{"name":"app.home","params":{"hubsSlug":"demo"}}}',
      400,
      'BAD_REQUEST',
    ],
    [
      'POST /qln/v2/hubs/demo/courses/first-aid/time-extension/',
      json,
      '{"reason":"Ill"}',
      400,
      'BODY_NOT_A_LIST_OF_RECORDS',
    ],
    [
      'POST /qln/v2/hubs/demo/courses/first-aid/time-extension/',
      json,
      '[{"hubsSlug":"demo"}]',
      400,
      'PATH_KEY_IN_BODY',
    ],
    ['GET /no/such/service', {}, undefined, 404, 'NOT_FOUND'],
  ])('%s %o %s: %i %s', async (request, headers, body, status, error) => {
    expect(await ask(request, headers, body)).toMatchObject({ status, body: { error } })
  })
})

it('ends an access token after its life, and gives a new one for the refresh token', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  platform.tokenSeconds = 60
  const session = await signIn()
  expect(session.expires_in).toBe(60)
  expect((await ask('GET /profile/v3/', bearer(session))).body.name).toBe('Noor Claessens')

  vi.advanceTimersByTime(61_000)
  const late = await ask('GET /profile/v3/', bearer(session))
  expect(late).toMatchObject({ status: 401, body: { error: 'TOKEN_EXPIRED' } })

  const { refresh_token } = session
  const refreshed = await grant({ grant_type: 'refresh_token', refresh_token })
  expect((await ask('GET /profile/v3/', bearer(refreshed))).status).toBe(200)
  const misused = await ask('GET /profile/v3/', bearer({ ...session, access_token: refresh_token }))
  expect(misused.status).toBe(401)
})

it('tells the rights of the one who asks', async () => {
  const read = async (headers = {}) =>
    (await ask('GET /qln/v1/course', { ...tenant, ...headers })).body.courses[0].scholar
  expect(await read()).toBe(false)
  expect(await read(bearer(await signIn()))).toBe(true)
})

it('pages a list', async () => {
  const [network] = platform.records.networks
  platform.records.networks = Array.from({ length: 5 }, (_, id) => ({ ...network!, id }))
  const headers = { ...tenant, ...bearer(await signIn()) }
  const read = async (page: number) => {
    const answer = await ask(`GET /qln/v2/hubs/demo/socialnetworks/?limit=2&page=${page}`, headers)
    return [
      answer.body.map(({ id }: { id: number }) => id),
      answer.headers.get('X-Orvn-Pagination'),
    ]
  }
  expect(await read(0)).toEqual([
    [0, 1],
    'limit=2;page=0;elements=2;total-pages=3;total-elements=5;is-first=true;is-last=false;sort=id: ASC',
  ])
  expect(await read(2)).toEqual([
    [4],
    'limit=2;page=2;elements=1;total-pages=3;total-elements=5;is-first=false;is-last=true;sort=id: ASC',
  ])
})

it('gives a chosen answer as often as asked, readable for the page, and notes every request', async () => {
  const request = 'GET /qln/v2/hubs/:hub/settings'
  const headers = { ...tenant, Origin: 'http://localhost:8100' }
  platform.answer(request, { status: 412, body: { error: 'USER_NOT_APPROVED' }, times: 1 })
  const answers = [
    await ask('GET /qln/v2/hubs/demo/settings/', headers),
    await ask('GET /qln/v2/hubs/demo/settings/', headers),
  ]
  expect(answers.map(({ status }) => status)).toEqual([412, 200])
  expect(answers[0]?.headers.get('Access-Control-Allow-Origin')).toBe('http://localhost:8100')
  expect(platform.requestsTo(request)).toHaveLength(2)
})
