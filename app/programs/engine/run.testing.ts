import { createLifetime } from '@/_core/kernel/lifetime'
import { Programs } from '@/_core/programs/programs'
import type { Platform } from '../../../platform/platform'
import { type Draft, project, type ProjectRecord } from '../../../platform/records/programs/project'
import { valuesOf } from '../../../platform/services/chain.execution'
import { findChain } from './find'
import { createRun, type Outcome } from './run'
import { saveChain } from './save'

export const ask = (key: string): Draft => ({ key, type: 'number' })

/** Creates a condition that leads to `yes` if an answer or a score is greater than `limit`. */
export const ifMore = (name: string, limit: number, yes: string, no: string): Draft => ({
  key: `${name}>${limit}`,
  type: 'conditional',
  options: [{ value: `{${name}} > ${limit}`, toId: yes }, { toId: no }],
  branch: (values) => (Number(values[name]) > limit ? yes : no),
})

export const describeOutcome = (outcome: Outcome) =>
  outcome.is === 'question' ? outcome.chain.id : outcome.is

/** Replaces all steps of the test programme "balance". */
export function offer(platform: Platform, drafts: Draft[], about: Partial<ProjectRecord> = {}) {
  const whole = { slug: 'balance', title: 'Balance', ...about }
  platform.records.projects[0] = project(whole, drafts)
}

/** Returns the stored answers and scores of the test programme, by the names of their variables. */
export const valuesIn = (platform: Platform) => valuesOf(executionIn(platform).log)

export const executionIn = (platform: Platform) =>
  platform.records.executions.find(({ token }) => token === '41-balance')!

export async function openRun() {
  const lifetime = createLifetime()
  const run = createRun(await Programs().get('41-balance'), lifetime)
  const chainOf = (key: string) => findChain(run.program, `balance::${key}`)!
  const answer = (key: string, value?: unknown) =>
    run
      .answer(chainOf(key), () => saveChain(run.program, chainOf(key), value))
      .then(describeOutcome)
  return { ...run, lifetime, chainOf, answer, step: run.answer }
}
