import { beforeEach, expect, it, vi } from 'vitest'
import { Drafts } from '@/_core/drafts/drafts'
import { usePlatform } from '../../../platform/for-unit-tests'
import type { Draft } from '../../../platform/records/programs/project'
import { defaultLogBehaviour } from '../../../platform/services/chain.log-behaviour'
import { draftsOf, parse } from './programme-notation.testing'
import { ask, describeOutcome, executionIn, ifMore, offer, openRun, valuesIn } from './run.testing'

const platform = usePlatform()
const { fetch } = platform

beforeEach(() => {
  Drafts().clear()
  platform.logBehaviour = { ...defaultLogBehaviour, changedLog: 'inPlace' }
  vi.useFakeTimers({ toFake: ['Date'] })
  return () => void vi.useRealTimers()
})

const logged = () => valuesIn(platform)

/** Lets time pass with each request, so that stored times differ. Loses the requests after the first `count` saves. */
function connect(count = Infinity) {
  platform.fetch = async (request) => {
    vi.setSystemTime(Date.now() + 20)
    if (count <= 0) throw new TypeError('Failed to fetch')
    if (request.method !== 'GET') count--
    return fetch(request)
  }
}

/**
 * Answers a programme as a patient does who makes mistakes. `corrections.test.ts` explains how the programmes and
 * answers are written. In addition, "open" closes the app and opens the programme again, and "a5!" does so right after
 * the answer, before any score is stored. Then the patient goes on with the same answers up to the question z.
 */
async function play(steps: string) {
  connect()
  await platform.signIn()
  let run = await openRun()
  let shown = describeOutcome(await run.goOn())
  for (const step of steps.split(' ')) {
    const [, key = '', value, isCut] = /(\D+)(\d*)(!?)/.exec(step)!
    if (isCut) connect(1)
    if (key !== 'open') shown = await run.answer(key, Number(value))
    connect()
    if (key !== 'open' && !isCut) continue
    run = await openRun()
    shown = describeOutcome(await run.goOn())
  }
  for (let count = 0; shown !== 'balance::z' && count < 9; count++) {
    const key = shown.replace('balance::', '')
    shown = await run.answer(key, logged()[key] ?? 1)
  }
  expect(shown).toBe('balance::z')
}

const isRight = 'h w s=h+w wrong wrong?w t=s+h z'

// prettier-ignore
it.each<[what: string, programme: string, steps: string, values: object]>([
  ['answers "Is this right?" with no',                          isRight,                               'h1 w1 wrong1 w5 wrong0',  { s: 6, t: 7 }],
  ['corrects an answer before a loop',                          isRight,                               'h1 w1 wrong0 h5',         { s: 6, t: 11 }],
  ['corrects an answer before a loop, and closes the app',      isRight,                               'h1 w1 wrong0 h5 open',    { s: 6, t: 11 }],
  ['corrects the first answer of a loop, and closes the app',   'w r s=w+w wrong wrong?w t=s z',       'w1 r1 wrong0 w5 open',    { s: 10, t: 10 }],
  ['corrects the only answer that counts towards a total',      'dose t=t+dose more more?dose z',      'dose5 more0 dose3',       { t: 3 }],
  ['closes the app before the score of a correction is stored', 'a b s=a s?q q c z',                   'a0 b1 c1 a5!',            { s: 5, q: 1 }],
])('computes the right scores for a patient who %s (%s, %s)', async (_, programme, steps, values) => {
  offer(platform, draftsOf(parse(programme)), { isLoggedByApp: true })
  await play(steps)
  expect(logged()).toMatchObject(values)
})

it('asks questions that two parts of a programme share for each part, even if the app is closed in between', async () => {
  const isSecond = { value: '{part} == 2', toId: 'second' }
  offer(
    platform,
    [
      { key: 'part', type: 'hidden', value: '1', toId: 'pain' },
      { key: 'first', type: 'arithmetic', sentence: '{pain} * 10' },
      { ...ask('other'), toId: 'part2' },
      { key: 'part2', type: 'hidden', value: '2', toId: 'pain', variable: { name: 'part' } },
      { key: 'second', type: 'arithmetic', sentence: '{pain} * 10', toId: 'second>30' },
      ask('pain'),
      {
        key: 'back',
        type: 'conditional',
        options: [isSecond, { toId: 'first' }],
        branch: ({ part }) => (part === 2 ? 'second' : 'first'),
      },
      ifMore('second', 30, 'doctor', 'z'),
      ask('doctor'),
      ask('z'),
    ],
    { isLoggedByApp: true },
  )
  connect()
  await platform.signIn()
  const first = await openRun()
  await first.answer('pain', 1)
  expect(await first.answer('other', 1)).toBe('balance::pain')
  const { goOn, answer } = await openRun()
  expect(describeOutcome(await goOn())).toBe('balance::pain')
  expect(await answer('pain', 5)).toBe('balance::doctor')
  expect(await answer('doctor', 1)).toBe('balance::z')
  expect(logged()).toMatchObject({ first: 10, second: 50 })
})

it.each([
  ['in a later round of a loop', 'a b s=a+b more more?a z', 'a1 b1 more1 a2'],
  ['if the answers of the earlier round would end the loop', 'a b s=a+b a?a z', 'a1 b1 a0'],
])('opens a programme after the newest answer %s', async (_, programme, answers) => {
  offer(platform, draftsOf(parse(programme)), { isLoggedByApp: true })
  connect()
  await platform.signIn()
  const { answer } = await openRun()
  for (const [, key = '', value] of answers.matchAll(/([a-z]+)(\d)/g))
    await answer(key, Number(value))
  // The service may compute scores before the user gets there, and add values that are not answers to this programme.
  const { log } = executionIn(platform)
  const at = new Date(Date.now() + 1000).toISOString()
  log.find(({ to }) => to === 'balance::s')!.at = at
  log.push({ to: 'profile::weight', at, results: [] })
  expect(describeOutcome(await (await openRun()).goOn())).toBe('balance::b')
})

it.each(['(group) a more more?a b z', 'a (group) more more?a b z'])(
  'goes on after a loop, although the service has stored a constant again (%s)',
  async (programme) => {
    platform.logBehaviour = defaultLogBehaviour
    offer(platform, draftsOf(parse(programme)))
    connect()
    await platform.signIn()
    const { answer } = await openRun()
    await answer('a', 1)
    await answer('more', 0)
    expect(await answer('b', 1)).toBe('balance::z')
    expect(describeOutcome(await (await openRun()).goOn())).toBe('balance::z')
  },
)

const measureTwice = [
  ask('pressure'),
  ifMore('pressure', 140, 'second', 'more'),
  { ...ask('second'), variable: { name: 'pressure' } },
  ask('more'),
  ifMore('more', 0, 'pressure', 'z'),
  ask('z'),
]
const findAlarm = [
  { key: 'alarm', type: 'hidden', value: '0' },
  ask('effects'),
  ifMore('effects', 2, 'found', 'dose'),
  { key: 'found', type: 'hidden', value: '1', variable: { name: 'alarm' } },
  ask('dose'),
]
const advise = (loopKey: string) => [
  ifMore('alarm', 0, 'callUs', 'more'),
  { key: 'callUs', type: 'output' },
  ask('more'),
  ifMore('more', 0, loopKey, 'z'),
  ask('z'),
]
const adviseLater = [ifMore('dose', 0, 'effects', 'pain'), ask('pain'), ...advise('pain')]

// prettier-ignore
it.each<[what: string, programme: Draft[], steps: string, shown: string]>([
  ['asks for a second measurement in each round', measureTwice,                           'pressure150 second130 more1 pressure150', 'second'],
  ['remembers an alarm from an earlier round',    [...findAlarm, ...advise('effects')],   'effects4 dose1 more1 effects1 dose1',     'callUs'],
  ['remembers an alarm from an earlier loop',     [...findAlarm, ...adviseLater],         'effects4 dose1 effects1 dose0 pain1',     'callUs'],
])('%s, although two steps set the same variable', async (_, programme, steps, expected) => {
  offer(platform, programme, { isLoggedByApp: true })
  connect()
  await platform.signIn()
  const { answer } = await openRun()
  let shown
  for (const [, key = '', value] of steps.matchAll(/([a-z]+)(\d+)/g))
    shown = await answer(key, Number(value))
  expect(shown).toBe(`balance::${expected}`)
})
