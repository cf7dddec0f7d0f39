import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { Drafts } from '@/_core/drafts/drafts'
import { usePlatform } from '../../../platform/for-unit-tests'
import { valuesOf } from '../../../platform/services/chain.execution'
import { chainWays, usualWay } from '../../../platform/services/chain.way'
import { evaluateText } from './evaluate-text'
import { offer, openRun, where } from './run.testing'
import { draftsOf, parse, play } from './words.testing'

// There are thousands of requests here, and most of their time would go into signatures.
vi.mock('hono/jwt', () => ({
  sign: JSON.stringify,
  verify: async (token: string) => JSON.parse(token),
}))

/**
 * Each word of a programme is a chain:
 *
 *     a        asks for a number
 *     sum=a+b  is computed by the device
 *     sum~a+b  is computed by the service, which knows better and adds 100
 *     a?b      leads to b unless a is 0, else past it
 *     (a)      is the service's own, and left out of its log
 *
 * Each word of a journey is an answer, in the order in which they are given.
 */
// prettier-ignore
const cases: [what: string, programme: string, journey: string, scores: object][] = [
  ['an answer',               'a b sum=a+b c',                       'a1 b2 a5',                 { sum: 7 }],
  ['an answer twice',         'a b sum=a+b c',                       'a1 b2 a5 a6',              { sum: 8 }],
  ['two answers',             'a b sum=a+b c',                       'a1 b2 a5 b6',              { sum: 11 }],
  ['what opens a question',   'a more more?q q sum=a+q b',           'a1 more0 more1 q10',       { sum: 11 }],
  ['and closes it again',     'a more more?q q sum=a+more b',        'a1 more0 more1 q10 more0', { sum: 1 }],
  ['after later answers',     'a more more?q q sum=a+q b c',         'a1 more0 b3 more1 q10 a2', { sum: 12 }],
  ['what opens a score',      'a b b?plus plus=a+a sum=a+plus c d',  'a1 b0 c3 b1',              { plus: 2, sum: 3 }],
  ['what closes a score',     'a b b?plus plus=a+a sum=a+plus c d',  'a1 b1 c3 b0',              { sum: 1 }],
  ['a score of a score',      'a b sum=a+b twice=sum+sum c',         'a1 b2 a5',                 { sum: 7, twice: 14 }],
  ['a branch on a score',     'a sum=a sum?q q all=sum+q b c',       'a0 b1 a4 q1',              { sum: 4, all: 5 }],
  ['a running total',         'a sum=sum+a b',                       'a1 a2',                    { sum: 2 }],
  ['a circle of questions',   'a sum=a+a again again?a b',           'a1 again1 a2 again0 a3',   { sum: 6 }],
  ['a score of the service',  'a b sum~a+b c',                       'a1 b2 a5',                 { sum: 107 }],
  ['beside what is left out', 'a (told) b sum=a+b c',                'a1 b2 a5',                 { sum: 7 }],
]

const platform = usePlatform()
const fetch = platform.fetch

const execution = () => platform.records.executions.find(({ token }) => token === '41-balance')!
const logged = () => valuesOf(execution().log)

/** Each save fails twice: first it does not arrive, and then the answer to it does not. */
function interrupt(isCutOff: boolean, leftOut: string[]) {
  const attempts = new Map<string, number>()
  platform.fetch = async (request) => {
    const save = (await request.clone().text()).replace(/"at":"[^"]+"/, '')
    const attempt = isCutOff && request.method !== 'GET' ? (attempts.get(save) ?? 0) : 2
    attempts.set(save, attempt + 1)
    if (attempt === 0) throw new TypeError('Failed to fetch')
    const answer = await fetch(request)
    execution().log = execution().log.filter(({ to }) => !leftOut.includes(to))
    if (attempt === 1) throw new TypeError('Failed to fetch')
    return answer
  }
}

async function travel(programme: string, journey: string, isCutOff: boolean) {
  const words = parse(programme)
  offer(platform, draftsOf(words), { leavesToDevice: !/[~(]/.test(programme) })
  Object.assign(execution(), { log: [], status: 1 })
  Drafts().clear()
  await platform.signIn()
  interrupt(isCutOff, /\(/.test(programme) ? ['balance::told'] : [])

  let run = await openRun()
  async function resume(attempts = 9): Promise<string> {
    run = await openRun()
    const outcome = where(await run.goOn())
    return outcome === 'stuck' && attempts > 0 ? resume(attempts - 1) : outcome
  }
  async function answer(key: string, value: number): Promise<string> {
    const outcome = await run.answer(key, value)
    if (!isCutOff) return outcome
    const opened = await resume()
    return outcome === 'failed' ? answer(key, value) : opened
  }

  for (const [, key = '', value] of journey.matchAll(/(\D+)(\d+) ?/g)) {
    vi.setSystemTime(Date.now() + 5000)
    const outcome = await answer(key, Number(value))
    expect(logged()[key]).toBe(Number(value))
    const { questions, scores } = play(words, logged())
    const next = isCutOff ? questions.length - 1 : questions.indexOf(key) + 1
    expect(outcome).toBe(`balance::${questions[next]}`)
    expect(logged()).toMatchObject(scores)
    for (const [name, score] of Object.entries(scores)) {
      expect(evaluateText(run.program, `{${name}}`)).toBe(String(score))
    }
  }
  const ofService = words.filter(({ sign }) => sign === '~').map(({ key }) => `balance::${key}`)
  const written = platform.requests.splice(0).map(({ body }) => Object(body).to)
  expect(written.filter((id) => ofService.includes(id))).toEqual([])
}

describe.each([
  ['in one go', false],
  ['cut off at each save, and resuming', true],
])('%s', (_, isCutOff) => {
  it.each(cases)('corrects %s: %s, %s', async (_, programme, journey, scores) => {
    vi.useFakeTimers({ toFake: ['Date'], shouldAdvanceTime: true })
    onTestFinished(() => void vi.useRealTimers())
    for (const way of Object.values(chainWays)) {
      platform.chainWay = { ...usualWay, ...way }
      await travel(programme, journey, isCutOff)
      expect(logged()).toMatchObject(scores)
    }
  })
})
