/*
 * Tests the platform through its `fetch` function, without a network. Requests are written as a
 * method and a path, sent by one helper, and come back as status, headers and parsed body. Tests
 * that need a user first get a token from the password grant and pass it on as a header. They
 * share one platform, whose records and settings they change directly, so it is reset before each
 * test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { localDeployment as deployment } from '../settings/deployment.ts'
import { createPlatform } from './platform.ts'
import { demoSignIn } from './records/people.ts'
import { createSession } from './rules/session.ts'

const platform = createPlatform()
const api = deployment.CAVORA_API_HOST
const tenant = { 'X-ORVN-Cavora': 'demo', 'X-ORVN-Country': 'be', 'X-ORVN-Language': 'en' }
/**
 * A string body would otherwise be sent as text/plain, so requests with a JSON body need this
 * header.
 */
const json = { ...tenant, 'Content-Type': 'application/json' }
const client = {
  Authorization: `Basic ${btoa(`${deployment.CAVORA_CLIENT_ID}:${deployment.CAVORA_CLIENT_SECRET}`)}`,
}

/**
 * Splits the request at the space, so a path must not contain one. An empty response body stays an
 * empty string, because `JSON.parse` would throw on it.
 */
async function ask(request: string, headers: Record<string, string> = {}, body?: BodyInit) {
  const [method, path] = request.split(' ')
  const answer = await platform.fetch(new Request(api + path, { method, headers, body }))
  const text = await answer.text()
  return { status: answer.status, headers: answer.headers, body: text && JSON.parse(text) }
}

/**
 * `URLSearchParams` makes the request a form without an explicit content type. A refusal does not
 * throw here: the caller gets the error body, which has no tokens.
 */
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
// Restores the real clock even if a test fails halfway.
afterEach(() => void vi.useRealTimers())

// The callback is async because the table needs a finished token. Vitest awaits it while it
// collects the tests, so this token is created before the first `beforeEach` runs.
describe('the local platform refuses invalid requests', async () => {
  const { 'X-ORVN-Language': _, ...noLanguage } = tenant
  const upperCase = { ...tenant, 'X-ORVN-Country': 'BE' }
  const otherHub = { ...tenant, 'X-ORVN-Cavora': 'other' }
  const stranger = { Authorization: 'bearer made.up.token' }
  const otherClient = { Authorization: 'Basic eDp5' }
  const member = { ...json, ...bearer(await createSession(platform.records.people[0]!, 60)) }

  const form = (fields: Record<string, string>) => new URLSearchParams(fields)
  const wrongPassword = form({ ...demoSignIn, grant_type: 'password', password: 'x' })
  const hubInParams = '{"to":{"name":"app.home","params":{"hubsSlug":"demo"}}}'

  const grants = 'POST /authorization/v1/oauth/token'
  const checks = 'POST /authorization/v1/oauth/check_token'
  const trackNavigation = 'POST /qln/v1/profile/track/navigation'
  const extensions = 'POST /qln/v2/hubs/demo/courses/first-aid/time-extension/'

  // Each row holds the expected status and error code, the request, its headers and, if needed, a
  // body. Most rows spoil one detail of a request, so that the code shows which check refused it.
  it.each<[string, string, Record<string, string>, BodyInit?]>([
    ['400 TENANT_HEADER_MISSING', 'GET /qln/v1/instance', {}],
    ['400 TENANT_HEADER_MISSING', 'GET /qln/v2/hubs/demo/settings/', noLanguage],
    ['400 TENANT_HEADER_NOT_LOWER_CASE', 'GET /qln/v1/instance', upperCase],
    ['400 TENANT_HEADER_NOT_ALLOWED', 'GET /profile/v3/', tenant],
    ['404 CAVORA_NOT_FOUND', 'GET /qln/v1/instance', otherHub],
    ['404 CAVORA_NOT_FOUND', 'GET /qln/v2/hubs/other/settings/', tenant],
    ['404 COURSE_NOT_FOUND', 'GET /qln/v2/hubs/demo/courses/other/settings/', tenant],
    ['401 UNAUTHORIZED', 'GET /profile/v3/', {}],
    ['401 INVALID_TOKEN', 'GET /profile/v3/', stranger],
    ['401 INVALID_TOKEN', 'GET /qln/v1/instance', { ...tenant, Authorization: 'bearer' }],
    ['401 INVALID_TOKEN', 'GET /files/v1/700/view?access_token=made-up', {}],
    ['401 INVALID_CLIENT', grants, otherClient, form({})],
    ['400 BODY_NOT_A_FORM', grants, client, '{}'],
    ['400 BAD_CREDENTIALS', grants, client, wrongPassword],
    ['400 INVALID_TOKEN', checks, client, form({ token: 'made-up' })],
    ['400 BODY_NOT_A_RECORD', trackNavigation, json, '[]'],
    ['400 BAD_REQUEST', trackNavigation, json, hubInParams],
    ['400 BODY_NOT_A_LIST_OF_RECORDS', extensions, member, '{"reason":"Ill"}'],
    ['400 PATH_KEY_IN_BODY', extensions, member, '[{"hubsSlug":"demo"}]'],
    ['404 NOT_FOUND', 'GET /no/such/service', {}],
  ])('responds with "%s" to the invalid request "%s"', async (refusal, request, headers, body) => {
    const answer = await ask(request, headers, body)
    expect(`${answer.status} ${answer.body.error}`).toBe(refusal)
  })
})

it('the platform refuses an expired access token, and issues a new one for the refresh token', async () => {
  // Only the date is faked. Real timers keep running, so asynchronous work in the platform cannot
  // get stuck.
  vi.useFakeTimers({ toFake: ['Date'] })
  // Set this before signing in, because a token keeps the lifetime it was issued with.
  platform.tokenSeconds = 60
  const session = await signIn()
  expect(session.expires_in).toBe(60)
  expect((await ask('GET /profile/v3/', bearer(session))).body.name).toBe('Noor Claessens')

  // Moves the date to 61 seconds after the start, just past the lifetime of 60. The refresh token
  // has to outlast this.
  vi.advanceTimersByTime(61_000)
  const late = await ask('GET /profile/v3/', bearer(session))
  expect(late).toMatchObject({ status: 401, body: { error: 'TOKEN_EXPIRED' } })

  const { refresh_token } = session
  const refreshed = await grant({ grant_type: 'refresh_token', refresh_token })
  expect((await ask('GET /profile/v3/', bearer(refreshed))).status).toBe(200)
  // A refresh token must not pass as an access token, although the same platform issued it.
  const misused = await ask('GET /profile/v3/', bearer({ ...session, access_token: refresh_token }))
  expect(misused.status).toBe(401)
})

it('a list of courses contains the rights of the user who requests it', async () => {
  const read = async (headers = {}) =>
    (await ask('GET /qln/v1/course', { ...tenant, ...headers })).body.courses[0].scholar
  expect(await read()).toBe(false)
  expect(await read(bearer(await signIn()))).toBe(true)
})

it('the platform splits a list into pages, and describes each page in a header', async () => {
  const [network] = platform.records.networks
  // Five copies of one network with the ids 0 to 4. With a limit of 2 they fill three pages,
  // counted from 0: page 2 skips four elements and holds only the id 4.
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

it('the platform sends a response set by a test only as many times as the test has asked for, adds CORS headers, and records every request', async () => {
  const request = 'GET /qln/v2/hubs/:hub/settings'
  const headers = { ...tenant, Origin: 'http://localhost:8100' }
  // The pattern's `:hub` stands for any hub. With `times: 1` the first request gets the 412, and
  // the second reaches the real service again.
  platform.answer(request, { status: 412, body: { error: 'USER_NOT_APPROVED' }, times: 1 })
  const answers = [
    await ask('GET /qln/v2/hubs/demo/settings/', headers),
    await ask('GET /qln/v2/hubs/demo/settings/', headers),
  ]
  expect(answers.map(({ status }) => status)).toEqual([412, 200])
  expect(answers[0]?.headers.get('Access-Control-Allow-Origin')).toBe('http://localhost:8100')
  // The request that got the chosen response is recorded too, hence two.
  expect(platform.requestsTo(request)).toHaveLength(2)
})

// Each row lists the choices per question, the score, the statuses of all attempts afterwards and
// whether the next step opens. The second row shares only its third answer with the passing row,
// and scores 3 instead of 10.
it.each([
  ['unlocks the next step if passed', [[1511], [1520, 1521], [1530]], 10, ['FINISHED'], true],
  ['offers a new attempt if failed', [[1510], [1520], [1530]], 3, ['FINISHED', 'READY'], false],
])(
  'an exam on the local platform %s, for example with the selected choices %j',
  async (_, choices, score, statuses, unlocked) => {
    platform.evaluationSeconds = 0
    const headers = { ...json, ...bearer(await signIn()) }
    const steps = 'qln/v1/course/first-aid/step'
    const submission = `POST /${steps}/1207/exam/instance/submission`
    for (const [index, answer] of choices.entries()) {
      const body = JSON.stringify({ type: 'MULTIPLE_CHOICE', answer })
      // Saves the answers one by one, to the questions 151, 152 and 153, before the exam is
      // submitted as a whole.
      await ask(`${submission}/${151 + index}`, headers, body)
    }
    await ask(submission, headers, '{}')

    // A function, so that each poll reads the records afresh. Even with a delay of 0 seconds, the
    // score may arrive after the response to the submission.
    const attempts = () => platform.records.exams.filter(({ stepId }) => stepId === 1207)
    await expect.poll(() => attempts()[0]).toMatchObject({ score })
    expect(attempts().map(({ status }) => status)).toEqual(statuses)
    const { body } = await ask(`GET /${steps}`, headers)
    expect(body.find(({ id }: { id: number }) => id === 1208)).toMatchObject({ unlocked })
  },
)
