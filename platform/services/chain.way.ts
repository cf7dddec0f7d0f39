import type { ProgramLog } from '../../app/_core/data/records/program.ts'
import type { ExecutionRecord } from '../records/programs/executions.ts'
import type { ChainRecord, ProjectRecord, Values } from '../records/programs/project.ts'
import type { Context } from '../rules/service.ts'
import { projectOf, valuesOf } from './chain.execution.ts'

/** How the service handles logs, in ways that its clients must not rely on. */
export interface ChainWay {
  /**
   * "tidied" keeps only the logs of the chains on the path to the current one, in their order. The others
   * keep all logs: a changed log stays in its place, becomes the last one, or is added to the old one.
   */
  changedLog: 'tidied' | 'inPlace' | 'last' | 'added'
  /** Whether the value of a result without one is missing or null. */
  noValue: 'absent' | 'null'
  /** How far the service's clock is ahead of the phone's, in milliseconds. */
  clock: number
  /** Whether a log keeps the time of its answer. If not, all logs get the time of the last save. */
  keepsTimes: boolean
}

export const usualWay: ChainWay = {
  changedLog: 'tidied',
  noValue: 'absent',
  clock: 0,
  keepsTimes: true,
}

/** One difference each, for tests that must have the same result with all of them. */
export const chainWays: Record<string, Partial<ChainWay>> = {
  'tidies its log': {},
  'leaves a changed log in its place': { changedLog: 'inPlace' },
  'lists a changed log last': { changedLog: 'last' },
  'keeps the old log beside the new one': { changedLog: 'added' },
  'says null for no value': { noValue: 'null' },
  'is a minute behind': { clock: -60_000 },
  'is a minute ahead': { clock: 60_000 },
  'gives all logs a new time': { changedLog: 'inPlace', keepsTimes: false },
}

const alwaysOwn = ['pulsaro-callback', 'profile-callback']
const usuallyOwn = ['arithmetic', 'hidden', 'callback', 'profile-request']

/** Whether the service logs the chain itself, and not the app. */
export const isOwn = ({ leavesToDevice }: ProjectRecord, { type }: ChainRecord) =>
  alwaysOwn.includes(type) || (!leavesToDevice && usuallyOwn.includes(type))

/** Adds a log or replaces the previous one, in the position that `changedLog` determines. */
export function putLog(c: Context, { log }: ExecutionRecord, changed: ProgramLog) {
  const { changedLog } = c.env.platform.chainWay
  const place = log.findIndex(({ to }) => to === changed.to)
  if (place < 0 || changedLog === 'added') return void log.push(changed)
  if (changedLog !== 'last') return void (log[place] = changed)
  log.splice(place, 1)
  log.push(changed)
}

/**
 * Follows the chains from the start to the first one that the app has not logged. Returns their logs, and
 * recomputes those of the service's own chains.
 */
function walk(project: ProjectRecord, given: ProgramLog[], at: string) {
  const log: ProgramLog[] = []
  const own: ProgramLog[] = []
  const values: Values = {}
  const passed = new Map<ChainRecord, number>()
  const chainOf = (id: unknown) => project.nodeDataArray.find((chain) => chain.id === id)
  const ownLog = ({ id, variable, compute }: ChainRecord): ProgramLog => ({
    to: id,
    at,
    results: variable ? [{ name: variable.name, value: compute!(values) }] : [],
  })

  for (let chain = chainOf(project.startChainId); chain;) {
    const ids = [chain, ...(chain.chains ?? [])].map(({ id }) => id)
    if (!passed.has(chain)) {
      const logs = isOwn(project, chain)
        ? [ownLog(chain)]
        : given.filter(({ to }) => ids.includes(to))
      if (logs.length === 0) return { log, own, hasEnded: false }
      if (isOwn(project, chain)) own.push(...logs)
      log.push(...logs)
      Object.assign(values, valuesOf(logs))
    }
    // Stop in a loop of chains that adds no more logs. Only a new answer can lead out of it.
    if (passed.get(chain) === log.length) return { log, own, hasEnded: false }
    passed.set(chain, log.length)
    chain = chainOf(chain.branch ? `${project.slug}::${chain.branch(values)}` : chain.toId)
  }
  return { log, own, hasEnded: true }
}

/** Updates an execution after each save: its logs, its status and, at the end, what it unlocks. */
export function moveOn(c: Context, execution: ExecutionRecord) {
  const { changedLog, clock, keepsTimes } = c.env.platform.chainWay
  const now = new Date(Date.now() + clock).toISOString()
  const { log, own, hasEnded } = walk(projectOf(c, execution), execution.log, now)
  if (changedLog === 'tidied') execution.log = log
  else own.filter((one) => !isKnown(execution, one)).forEach((one) => putLog(c, execution, one))
  if (!keepsTimes) execution.log = execution.log.map((log) => ({ ...log, at: now }))

  const { metadata } = execution
  Object.assign(execution, { status: 2, updatedAt: now })
  if (metadata.group === 'INIT') metadata.group = 'UPDATED'
  if (hasEnded) end(c, execution, valuesOf(log))
}

const isKnown = ({ log }: ExecutionRecord, { to, results }: ProgramLog) =>
  JSON.stringify(log.findLast((one) => one.to === to)?.results) === JSON.stringify(results)

function end(c: Context, execution: ExecutionRecord, { agrees }: Values) {
  const { metadata, personId } = execution
  if (metadata.group?.startsWith('POLICY')) {
    metadata.group = agrees ? 'POLICY_ACCEPTED' : 'POLICY_NOT_ACCEPTED'
    execution.isDecided = true
  } else {
    metadata.group = null
    execution.status = 3
    const { unlocks } = projectOf(c, execution)
    if (unlocks) unlock(c, personId, unlocks)
  }
}

function unlock(
  c: Context,
  personId: number,
  { courseSlug, stepId }: ProjectRecord['unlocks'] & {},
) {
  const { progress } = c.env.records
  const known = progress.find((one) => one.personId === personId && one.courseSlug === courseSlug)
  if (known) known.unlocked.push(stepId)
  else progress.push({ personId, courseSlug, read: [], unlocked: [stepId] })
}
