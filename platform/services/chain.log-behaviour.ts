import type { ProgramLog } from '../../app/_core/data/records/program.ts'
import type { ExecutionRecord } from '../records/programs/executions.ts'
import type { ChainRecord, ProjectRecord, Values } from '../records/programs/project.ts'
import type { Context } from '../rules/service.ts'
import { projectOf, valuesOf } from './chain.execution.ts'

/**
 * How the service for care programmes stores answers. The real service may do it in any of these ways, so the
 * app must work with all of them.
 */
export interface LogBehaviour {
  /**
   * What happens to the stored answers when the user changes one. "tidied" removes answers that are no longer
   * on the path through the programme. The others keep all answers: the changed one stays in its place,
   * becomes the last one, or is added while the old one remains.
   */
  changedLog: 'tidied' | 'inPlace' | 'last' | 'added'
  /** Whether a result without a value lacks the field `value` ('absent') or has null in it. */
  noValue: 'absent' | 'null'
  /** How far the service's clock is ahead of the phone's, in milliseconds. Negative if it is behind. */
  clock: number
  /** Whether each stored answer keeps its own time. If not, all answers get the time of the last save. */
  keepsTimes: boolean
}

export const defaultLogBehaviour: LogBehaviour = {
  changedLog: 'tidied',
  noValue: 'absent',
  clock: 0,
  keepsTimes: true,
}

/**
 * The ways in which the service for care programmes may store answers. The first one is the usual way, and
 * the others list what they change about it. Tests expect the same result with all of them.
 */
export const logBehaviours: Record<string, Partial<LogBehaviour>> = {
  'removes answers that are no longer on the path': {},
  'keeps a changed answer in its place': { changedLog: 'inPlace' },
  'moves a changed answer to the end of the list': { changedLog: 'last' },
  'keeps the old answer in addition to the changed one': { changedLog: 'added' },
  'sends null for an answer without a value': { noValue: 'null' },
  'has a clock that is a minute behind': { clock: -60_000 },
  'has a clock that is a minute ahead': { clock: 60_000 },
  'gives all answers the time of the last save': { changedLog: 'inPlace', keepsTimes: false },
}

const alwaysLoggedByService = ['pulsaro-callback', 'profile-callback']
const usuallyLoggedByService = ['arithmetic', 'hidden', 'callback', 'profile-request']

/** Whether the service itself computes and stores the result of a chain, so that the app must not do it. */
export const isLoggedByService = ({ isLoggedByApp }: ProjectRecord, { type }: ChainRecord) =>
  alwaysLoggedByService.includes(type) || (!isLoggedByApp && usuallyLoggedByService.includes(type))

/**
 * Stores an answer to a question of a care programme. `changedLog` decides whether and where it replaces an
 * earlier answer to the same question.
 */
export function putLog(c: Context, { log }: ExecutionRecord, changed: ProgramLog) {
  const { changedLog } = c.env.platform.logBehaviour
  const place = log.findIndex(({ to }) => to === changed.to)
  if (place < 0 || changedLog === 'added') return void log.push(changed)
  if (changedLog !== 'last') return void (log[place] = changed)
  log.splice(place, 1)
  log.push(changed)
}

/**
 * Follows a care programme from its start to the first question without an answer. Returns the stored answers
 * on this path, and computes the service's own results again.
 */
function followChains(project: ProjectRecord, given: ProgramLog[], at: string) {
  const log: ProgramLog[] = []
  const serviceLogs: ProgramLog[] = []
  const values: Values = {}
  const passed = new Map<ChainRecord, number>()
  const chainOf = (id: unknown) => project.nodeDataArray.find((chain) => chain.id === id)
  const createServiceLog = ({ id, variable, compute }: ChainRecord): ProgramLog => ({
    to: id,
    at,
    results: variable ? [{ name: variable.name, value: compute!(values) }] : [],
  })

  for (let chain = chainOf(project.startChainId); chain;) {
    const ids = [chain, ...(chain.chains ?? [])].map(({ id }) => id)
    if (!passed.has(chain)) {
      const logs = isLoggedByService(project, chain)
        ? [createServiceLog(chain)]
        : given.filter(({ to }) => ids.includes(to))
      if (logs.length === 0) return { log, serviceLogs, hasEnded: false }
      if (isLoggedByService(project, chain)) serviceLogs.push(...logs)
      log.push(...logs)
      Object.assign(values, valuesOf(logs))
    }
    // Stop if the path leads back to a question and there was no new answer since the last time. It would go
    // on in circles until the user changes an answer.
    if (passed.get(chain) === log.length) return { log, serviceLogs, hasEnded: false }
    passed.set(chain, log.length)
    chain = chainOf(chain.branch ? `${project.slug}::${chain.branch(values)}` : chain.toId)
  }
  return { log, serviceLogs, hasEnded: true }
}

/**
 * Updates a person's run through a care programme after each saved answer: the stored answers, the status
 * and, at the end, the course step that the programme unlocks.
 */
export function updateExecution(c: Context, execution: ExecutionRecord) {
  const { changedLog, clock, keepsTimes } = c.env.platform.logBehaviour
  const now = new Date(Date.now() + clock).toISOString()
  const { log, serviceLogs, hasEnded } = followChains(projectOf(c, execution), execution.log, now)
  if (changedLog === 'tidied') execution.log = log
  else
    serviceLogs
      .filter((one) => !isStored(execution, one))
      .forEach((one) => putLog(c, execution, one))
  if (!keepsTimes) execution.log = execution.log.map((log) => ({ ...log, at: now }))

  const { metadata } = execution
  Object.assign(execution, { status: 2, updatedAt: now })
  if (metadata.group === 'INIT') metadata.group = 'UPDATED'
  if (hasEnded) end(c, execution, valuesOf(log))
}

const isStored = ({ log }: ExecutionRecord, { to, results }: ProgramLog) =>
  JSON.stringify(log.findLast((one) => one.to === to)?.results) === JSON.stringify(results)

function end(c: Context, execution: ExecutionRecord, { agrees }: Values) {
  const { metadata, personId } = execution
  if (metadata.group?.startsWith('POLICY')) {
    metadata.group = agrees ? 'POLICY_ACCEPTED' : 'POLICY_NOT_ACCEPTED'
    execution.restartsOnOpen = true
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
