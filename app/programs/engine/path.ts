/**
 * The path of a user through a programme: from the first chain along the branches that the logged answers
 * choose. After a correction, only the path shows where the user is and which values count. The log does
 * not: services differ in how long they keep the answers of a closed branch, and in the order of their logs.
 */
import type { ProgramChain, ProgramLog, RunningProgram } from '@/_core/data/records/program'
import { readDate } from '@/_core/dates/read-date'
import type { Maybe } from '@/_core/kernel/optional'
import { cachedBy } from './cached-by'
import { CHAIN_TYPES, typesOfService } from './chain-types'
import { evaluateSentence } from './evaluate-sentence'
import { findChain } from './find'
import { getLoop, idsWithRows } from './loops'

interface Step {
  chain: ProgramChain
  /** The logs of the chain and of its matrix rows. */
  logs: ProgramLog[]
  /** The logs that count when the chain is reached. A branch must not depend on what it has led to. */
  logsBefore: ProgramLog[]
  /**
   * The step belongs to a branch that time has closed, such as questions for the first day only. The user no
   * longer comes here, but the logs still count: an alarm must not end because its question is no longer asked.
   */
  isPast: boolean
}

const logsOf = ({ log }: RunningProgram) => log ?? []

const timeOf = (log?: ProgramLog) => readDate(log?.at)?.getTime() ?? Date.now()

const findPath = cachedBy(logsOf, (program) => {
  // Values from outside the programme always count: the user can't correct them here.
  const outside = logsOf(program).filter(({ to }) => !findChain(program, to))
  return follow(program, program.project.startChainId, outside)
})

interface Options {
  isPast?: boolean
  /** The chains at which a past branch ends, because the present path also leads to them. */
  endIds?: Set<string>
  /** Only looks where the path leads: without past branches, and beyond branches that are not logged yet. */
  isPreview?: boolean
}

/** Returns the steps from a chain on, and the logs that count after them. */
function follow(
  program: RunningProgram,
  startId: Maybe<string>,
  logsBefore: ProgramLog[],
  { isPast = false, endIds, isPreview = false }: Options = {},
) {
  const steps: Step[] = []
  let chain = findChain(program, startId)
  // A chain that is reached again with more logs may lead elsewhere.
  const isRepeated = (step: Step) =>
    step.chain === chain && step.logsBefore.length === logsBefore.length
  while (chain && !endIds?.has(chain.id) && !steps.some(isRepeated)) {
    const ids = idsWithRows(chain)
    const logs = logsOf(program).filter(({ to }) => ids.includes(to))
    const step = { chain, logs, logsBefore, isPast }
    steps.push(step)
    // Services may leave out the logs of chains that they answer themselves.
    const isLogged = logs.length > 0 || typesOfService.includes(chain.type)
    if (!isLogged && !(isPreview && chain.type === CHAIN_TYPES.conditional)) break

    const passed = { ...program, log: moveToEnd(logsBefore, logs) }
    const nextId = getNextId(passed, chain, isPast ? timeOf(logs[0]) : Date.now())
    logsBefore = getLogsAfter(program, step, nextId)
    for (const pastId of isPreview ? [] : getPastIds(passed, chain, nextId)) {
      const present = follow(program, nextId, logsBefore, { isPast, isPreview: true })
      const endIds = new Set([chain.id, ...present.steps.map((step) => step.chain.id)])
      const past = follow(program, pastId, logsBefore, { isPast: true, endIds })
      steps.push(...past.steps)
      logsBefore = past.logsAfter
    }
    chain = findChain(program, nextId)
  }
  return { steps, logsAfter: logsBefore }
}

/** The ids to which a branch led when the user reached it or answered there, but no longer does. */
function getPastIds(program: RunningProgram, chain: ProgramChain, nextId: Maybe<string>) {
  if (!JSON.stringify(chain.options)?.includes('getCurrentTime')) return []
  const ids = new Set(chain.options!.map(({ toId }) => toId))
  ids.delete(nextId)
  const timesOf = (id: Maybe<string>) =>
    [chain.id, id].flatMap((one) => logsOf(program).find(({ to }) => to === one) ?? []).map(timeOf)
  return [...ids].filter((id) => timesOf(id).some((time) => getNextId(program, chain, time) === id))
}

/**
 * The log has one answer to each question, and doesn't show whether a correction or another round of a loop
 * has replaced an older one. So everything that is logged in a loop counts once the user has left it. The
 * logs of the last round come last, where they take precedence.
 */
function getLogsAfter(
  program: RunningProgram,
  { chain, logs, logsBefore }: Step,
  nextId?: Maybe<string>,
) {
  const passed = moveToEnd(logsBefore, logs)
  const loop = getLoop(program, chain)
  if (loop.size === 0 || loop.has(nextId!)) return passed
  const isInLoop = ({ to }: ProgramLog) => loop.has(to)
  return moveToEnd(moveToEnd(passed, logsOf(program).filter(isInLoop)), passed.filter(isInLoop))
}

const moveToEnd = (log: ProgramLog[], logs: ProgramLog[]) => [
  ...log.filter((one) => !logs.includes(one)),
  ...logs,
]

/** For a conditional chain: the first branch whose condition holds, or else the last without a condition. */
function getNextId(program: RunningProgram, { toId, type, options }: ProgramChain, now: number) {
  if (toId || type !== CHAIN_TYPES.conditional) return toId
  const branch =
    options?.find(({ value }) => evaluateSentence(program, value, undefined, () => now)) ??
    options?.findLast(({ value }) => !value)
  return branch?.toId
}

/** All steps whose logs count, in the order of the path. */
export const getCountingSteps = (program: RunningProgram) => findPath(program).steps

/** The path to the first chain that the user has yet to answer, or to where a loop closes. */
export const getPath = cachedBy(logsOf, (program) =>
  getCountingSteps(program).filter(({ isPast }) => !isPast),
)

/** The id of the chain that follows the given one. In a loop, the last round decides. */
export function getChainToId(program: RunningProgram, chain: ProgramChain) {
  const step = getCountingSteps(program).findLast((step) => step.chain.id === chain.id)
  return getNextId({ ...program, log: step?.logsBefore ?? program.log }, chain, Date.now())
}

/** The programme with the logs that a chain may use. A running total, for example, must not add itself. */
export function programBefore(program: RunningProgram, { id }: ProgramChain): RunningProgram {
  const step = getCountingSteps(program).find(({ chain }) => chain.id === id)
  const log = step
    ? withAnswers(program, step.logsBefore)
    : program.log?.filter(({ to }) => to !== id)
  return { ...program, log }
}

const logsForTexts = cachedBy(logsOf, (program) => {
  const { steps, logsAfter } = findPath(program)
  // The author has inserted a new question at the start: the path ends there, without a log.
  if (!steps.some(({ logs }) => logs.length > 0)) return logsOf(program)
  const last = getPath(program).at(-1)!
  return withAnswers(program, getLogsAfter(program, { ...last, logsBefore: logsAfter }))
})

/** The programme for its texts: they must not show the scores of a branch that a correction has closed. */
export const withoutClosedBranches = (program: RunningProgram): RunningProgram => ({
  ...program,
  log: logsForTexts(program),
})

/** Adds all answers of the user: they count even if a correction has closed their branch. */
const withAnswers = (program: RunningProgram, log: ProgramLog[]) =>
  moveToEnd(
    logsOf(program).filter(({ to }) => {
      const chain = findChain(program, to)
      return chain && !typesOfService.includes(chain.type)
    }),
    log,
  )

/** Moves the logs of the path to the end, in the order of the path, because a run resumes at the last log. */
export function withPathLast(program: RunningProgram): RunningProgram {
  const onPath = new Set(getPath(program).flatMap(({ logs }) => logs))
  return { ...program, log: moveToEnd(logsOf(program), [...onPath]) }
}
