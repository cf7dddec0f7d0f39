/**
 * Finds the scores that a diary carries over to its next round. For example, a diary stores the weight as
 * `yesterday`, to compare the weight of the next day with it. Such a score gets its new value when the app asks
 * for the weight again, and not before. So the comparison is still right after the user has corrected the
 * weight.
 */
import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { cachedBy } from './cached-by'
import { isForUser } from './chain-types'
import { getFormula, isTimestamp } from './chains-without-question'
import { getFollowingIds, getLoop } from './loops'

const chainsOf = ({ project }: RunningProgram) => project.nodeDataArray

const removeSpaces = (text: string) => text.replaceAll(' ', '')

const namesOf = ({ variable, chains }: ProgramChain) =>
  [variable, ...(chains ?? []).map((row) => row.variable)].flatMap((one) => one?.name ?? [])

/** Whether a step, such as a text, a condition or a score, uses the value of another one. */
export function usesValueOf(chain: ProgramChain, source: ProgramChain) {
  const written = removeSpaces(JSON.stringify(chain))
  return namesOf(source).some((name) => written.includes(removeSpaces(`{${name}}`)))
}

/** Whether a score only copies the value of another step: "{weight}". */
const isCopy = (chain: ProgramChain) => /^\s*\{[^{}]+\}\s*$/.test(getFormula(chain))

/** Returns a score and the steps on which its value depends, also through other scores. */
function getSources(score: ProgramChain, chains: ProgramChain[]) {
  const sources = new Set([score])
  for (const source of sources) {
    if (!isForUser(source))
      chains.filter((chain) => usesValueOf(source, chain)).forEach((chain) => sources.add(chain))
  }
  return [...sources]
}

interface CarriedScore {
  /** The questions of the diary on which the score depends. */
  questions: ProgramChain[]
  /** The ids of the steps before which the score gets its new value: these questions, and those after the diary. */
  renewalIds: string[]
}

/** Returns undefined if a score is not carried over. */
function describeCarriedScore(
  program: RunningProgram,
  score: ProgramChain,
): CarriedScore | undefined {
  if (!isCopy(score)) return undefined

  const loop = getLoop(program, score)
  const round = chainsOf(program).filter(({ id }) => loop.has(id))
  // A diary is a loop that stores the time, to wait for the next day.
  if (!round.some(isTimestamp)) return undefined

  const sources = getSources(score, round)
  const users = chainsOf(program).filter((chain) => usesValueOf(chain, score))
  // Leave out copies of copies, such as the weight of two days ago: they would be wrong after a second renewal.
  if ([...sources.slice(1), ...users].some(isCopy)) return undefined

  // If several steps store the same variable, the score may keep the first value for a comparison in the same
  // round, such as the pulse before and after exercise.
  const names = round.flatMap(namesOf)
  const isStoredTwice = (name: string) => names.indexOf(name) !== names.lastIndexOf(name)
  if (sources.flatMap(namesOf).some(isStoredTwice)) return undefined

  const questions = sources.filter(isForUser)
  const stepsAfterDiary = chainsOf(program).filter(
    (chain) => isForUser(chain) && !round.includes(chain),
  )
  const endIds = new Set([...questions, ...stepsAfterDiary].map(({ id }) => id))
  const nextIds = getFollowingIds(program, score, endIds)
  // The new value is needed at once if the same round uses it as well, or if only the service uses it.
  const isUsedAtOnce = users.some(({ id }) => nextIds.has(id) && !endIds.has(id))
  const isUsedInNextRound = users.some((chain) => round.includes(chain))
  // A round that does not lead to the score must not change it.
  const isSkippable = questions.some((chain) =>
    getFollowingIds(program, chain, new Set([score.id])).has(chain.id),
  )
  if (isUsedAtOnce || !isUsedInNextRound || isSkippable) return undefined
  return { questions, renewalIds: [...endIds].filter((id) => nextIds.has(id)) }
}

const findCarriedScores = cachedBy(
  chainsOf,
  (program) =>
    new Map(chainsOf(program).map((chain) => [chain.id, describeCarriedScore(program, chain)])),
)

export const isCarried = (program: RunningProgram, id: string) =>
  findCarriedScores(program).get(id) !== undefined

/** Whether a step belongs to a diary that carries scores over. */
export const hasCarriedScores = (program: RunningProgram, chain: ProgramChain) =>
  [...getLoop(program, chain)].some((id) => isCarried(program, id))

/** Returns the questions on which a score that is carried over depends. */
export const getQuestionsOf = (program: RunningProgram, { id }: ProgramChain) =>
  findCarriedScores(program).get(id)?.questions ?? []

/** Returns the scores that may get their new value before the app shows a question. */
export const getScoresRenewedBefore = (program: RunningProgram, { id }: ProgramChain) =>
  chainsOf(program).filter((score) =>
    findCarriedScores(program).get(score.id)?.renewalIds.includes(id),
  )

/** Whether a step uses the value of a score that is carried over. */
export const usesCarriedScore = (program: RunningProgram, chain: ProgramChain) =>
  chainsOf(program).some((score) => isCarried(program, score.id) && usesValueOf(chain, score))
