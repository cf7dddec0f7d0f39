import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { createLifetime } from '@/_core/kernel/lifetime'
import { Programs } from '@/_core/programs/programs'
import { usePlatform } from '../../../platform/for-unit-tests'
import { type Draft, project } from '../../../platform/records/programs/project'
import { valuesOf } from '../../../platform/services/chain.execution'
import { chainWays, usualWay } from '../../../platform/services/chain.way'
import { findChain } from './find'
import { createRun, type Outcome } from './run'
import { saveChain, saveChains } from './save'

const platform = usePlatform()
const logs = '/chain/v2/executions/41-balance/logs'

const ask = (key: string): Draft => ({ key, type: 'number' })
const where = (outcome: Outcome) => (outcome.is === 'question' ? outcome.chain.id : outcome.is)

/** The saves since the last look, each as its method and its results. */
const saves = () =>
  platform.requests
    .splice(0)
    .filter(({ method, path }) => method !== 'GET' && path.startsWith(logs))
    .map(({ method, body }) => [method, ...[body].flat().map((log) => Object(log).results)])

/** A programme of these chains, in which the device computes. */
async function start(...drafts: Draft[]) {
  platform.records.projects[0] = project(
    { slug: 'balance', title: 'Balance', leavesToDevice: true },
    drafts,
  )
  await platform.signIn()
  return open()
}

async function open() {
  const lifetime = createLifetime()
  const run = createRun(await Programs().get('41-balance'), lifetime)
  const chainOf = (key: string) => findChain(run.program, `balance::${key}`)!
  const answer = (key: string, value?: unknown) =>
    run.answer(chainOf(key), () => saveChain(run.program, chainOf(key), value)).then(where)
  return { ...run, lifetime, chainOf, answer, step: run.answer }
}

it.each([
  [{ type: 'number' }, 0, 1],
  [{ type: 'policy' }, false, true],
  [{ type: 'openText' }, '', ' '],
  [{ type: 'radio', values: [{ value: 5 }, { value: '5' }] }, 5, '5'],
  [{ type: 'checkbox', values: [{ value: 'a' }] }, [], ['a']],
])('logs the answer to %j once, and again only when it is another', async (chain, one, other) => {
  const { answer } = await start({ key: 'a', ...chain }, ask('b'))
  expect(await answer('a', one)).toBe('balance::b')
  expect(saves()).toEqual([['POST', [{ name: 'a', value: one }]]])

  expect(await answer('a', structuredClone(one))).toBe('balance::b')
  expect(platform.requests).toEqual([])

  await answer('a', other)
  expect(saves()).toEqual([['PUT', [{ name: 'a', value: other }]]])
})

it.each(Object.entries(chainWays))('goes on when the service %s', async (_, way) => {
  platform.chainWay = { ...usualWay, ...way }
  const share = { key: 'share', type: 'arithmetic', sentence: '10 / {a}' }
  const { answer } = await start(ask('a'), share, ask('b'))
  expect(await answer('a', 0)).toBe('balance::b')
  expect(await answer('b', 1)).toBe('completed')
})

it('logs a matrix as a whole, unless no row has changed', async () => {
  const run = await start({ key: 'm', type: 'matrix-radio', rows: [ask('x'), ask('y')] }, ask('b'))
  const matrix = run.chainOf('m')
  for (const y of [0, 0, 2]) {
    const chains = matrix.chains!.map((row, at) => ({ ...row, answer: [1, y][at] }))
    await run.step(matrix, () => saveChains(run.program, { ...matrix, chains }))
  }
  expect(saves()).toEqual(
    [0, 2].map((value) => ['PATCH', [], [{ name: 'x', value: 1 }], [{ name: 'y', value }]]),
  )
})

it('computes anew after a correction, and logs no value for what is no number', async () => {
  const share = { key: 'share', type: 'arithmetic', sentence: '10 / {a}' }
  const { answer } = await start(ask('a'), share, { key: 'tell', type: 'callback' }, ask('b'))
  await answer('a', 2)
  expect(saves().slice(1)).toEqual([
    ['POST', [{ name: 'share', value: 5 }]],
    ['POST', []],
  ])
  expect(await answer('a', 0)).toBe('balance::b')
  expect(saves().slice(1)).toStrictEqual([['PUT', [{ name: 'share' }]]])
})

describe('a corrected answer', () => {
  const score = { key: 'score', type: 'arithmetic', sentence: '{a} + {b}' }
  const double = { key: 'double', type: 'hidden', value: '2 * {score}' }
  const logged = () =>
    valuesOf(platform.records.executions.find(({ token }) => token === '41-balance')!.log)

  /** A user takes longer than the millisecond in which a test answers. */
  async function answerInTurn(run: Awaited<ReturnType<typeof open>>, answers: object) {
    vi.useFakeTimers({ toFake: ['Date'], shouldAdvanceTime: true })
    onTestFinished(() => void vi.useRealTimers())
    let outcome
    for (const [key, value] of Object.entries(answers)) {
      vi.setSystemTime(Date.now() + 5000)
      outcome = await run.answer(key, value)
    }
    return outcome
  }

  it.each([
    ['in the same run', false],
    ['after resuming', true],
  ])('reaches the scores before the user does, %s', async (_, resumes) => {
    const first = await start(ask('a'), ask('b'), score, double, ask('c'))
    await answerInTurn(first, { a: 1, b: 2 })
    expect(await answerInTurn(resumes ? await open() : first, { a: 5 })).toBe('balance::b')
    expect(logged()).toEqual({ a: 5, b: 2, score: 7, double: 14 })
  })

  it('reaches them in the next run when the connection was lost in between', async () => {
    const first = await start(ask('a'), ask('b'), score, double, ask('c'))
    await answerInTurn(first, { a: 1, b: 2 })
    platform.answer(`PUT ${logs}/balance%3A%3Adouble`, { status: 503, times: 1 })
    expect(await answerInTurn(first, { a: 5 })).toBe('stuck')
    expect(where(await (await open()).goOn())).toBe('balance::c')
    expect(logged()).toEqual({ a: 5, b: 2, score: 7, double: 14 })
  })

  it('does not count a running total twice', async () => {
    const total = { key: 'total', type: 'arithmetic', sentence: '({total} || 100) + {a}' }
    const run = await start(ask('a'), total, ask('b'))
    await answerInTurn(run, { a: 1 })
    await answerInTurn(run, { a: 2 })
    expect(logged()).toEqual({ a: 2, total: 102 })
  })

  it('leaves its score to a service that computes, also by a clock that is behind', async () => {
    const compute = () => (vi.setSystemTime(Date.now() - 1000), 99)
    const early = { key: 'early', type: 'hidden', value: '0', compute }
    const run = await start(ask('a'), ask('b'), early, { ...score, compute }, ask('c'))
    platform.records.projects[0]!.leavesToDevice = false
    await answerInTurn(run, { a: 1, b: 2 })
    saves()
    await answerInTurn(run, { a: 5 })
    expect(saves()).toEqual([['PUT', [{ name: 'a', value: 5 }]]])

    // The next run cannot know, and takes the service's word for it.
    expect(where(await (await open()).goOn())).toBe('balance::c')
    expect(logged()).toMatchObject({ score: 99 })
  })
})

it.each([
  ['POST', 500, 'failed'],
  ['POST', 410, 'failed'],
  ['POST', 405, 'closed'],
  ['GET', 500, 'failed'],
  ['GET', 404, 'failed'],
  ['GET', 405, 'failed'],
  ['GET', 410, 'completed'],
] as const)('takes a %s of the logs that answers %i for %s', async (method, status, outcome) => {
  const { answer } = await start(ask('a'), ask('b'))
  platform.answer(`${method} ${logs}`, { status })
  expect(await answer('a', 1)).toBe(outcome)
})

it.each([
  ['did not arrive', 'POST', 1, ['POST']],
  ['has arrived', 'GET', 1, []],
  ['has arrived, and was changed since', 'GET', 2, ['PUT']],
])('looks first whether an answer %s', async (_, failing, value, methods) => {
  const { answer } = await start(ask('a'), ask('b'))
  platform.answer(`${failing} ${logs}`, { status: 503, times: 1 })
  await answer('a', 1)
  saves()
  expect(await answer('a', value)).toBe('balance::b')
  expect(saves().map(([method]) => method)).toEqual(methods)
})

it.each([
  ['a chain without a widget', 'hologram'],
  ['a circle', 'callback'],
])('is stuck, and has not completed, at %s', async (_, type) => {
  const { answer, goOn, chainOf } = await start(ask('a'), { key: 'x', type }, ask('b'))
  chainOf('x').toId = 'balance::x'
  expect(await answer('a', 1)).toBe('stuck')
  platform.requests = []
  expect(where(await goOn())).toBe('stuck')
  expect(platform.requests.map(({ method }) => method)).toEqual(['GET'])
})

it('logs nothing more once its screen has ended', async () => {
  const { answer, lifetime } = await start(ask('a'), { key: 'tell', type: 'callback' }, ask('b'))
  const outcome = answer('a', 1)
  lifetime.end()
  expect(await outcome).toBe('failed')
  expect(saves()).toHaveLength(1)
})
