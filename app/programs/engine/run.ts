import { shallowReactive } from 'vue'
import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { HttpFailure } from '@/_core/http/request'
import { verdictOf } from '@/_core/http/verdict'
import type { Lifetime } from '@/_core/kernel/lifetime'
import { reportFault } from '@/_core/reports/report-fault'
import { CHAIN_TYPES, typesOfService } from './chain-types'
import { getLog } from './find'
import { readLogs, saveChain } from './save'
import { compute, createScores } from './scores'
import { silentChains } from './silent-chains'
import { getNextChainFromLog } from './walk'
import { withPathLast } from './path'

/** The result of a step of the run. */
export type Outcome =
  | { is: 'question'; chain: ProgramChain }
  | { is: 'completed' }
  /** The service accepts no more answers. */
  | { is: 'closed' }
  /** The answer may not have reached the service, so its question stays on screen. */
  | { is: 'failed' }
  /** The next question cannot be reached for now. `goOn` tries again. */
  | { is: 'stuck' }

const knownTypes: string[] = Object.values(CHAIN_TYPES)

/**
 * Whether the service has refused to log a chain that it can also log itself. It may always refuse it, so the
 * run goes on without the log. A status 500 refuses only chains without a value, because others may need the
 * value of a score. A callback counts as refused from its second failure on, so that the user can go on.
 */
function isRefusal(
  { type }: ProgramChain,
  failure: unknown,
  isFirst: boolean,
): failure is HttpFailure {
  if (!typesOfService.includes(type) || !(failure instanceof HttpFailure)) return false
  const { status, request } = failure
  if (request.method === 'GET') return false
  // The status of a closed programme. Some services also send it for a change of their own scores.
  if (status === 405 && request.method !== 'PUT') return false
  if (verdictOf(failure) !== 'failed') return true
  if (type === CHAIN_TYPES.callback && !isFirst) return true
  return status === 500 && type !== CHAIN_TYPES.arithmetic && type !== CHAIN_TYPES.hidden
}

/** Whether a text, a branch or another score of the programme uses the chain's variable. */
const isUsed = ({ project }: RunningProgram, { variable }: ProgramChain) =>
  removeSpaces(JSON.stringify(project.nodeDataArray)).includes(removeSpaces(`{${variable?.name}}`))

const removeSpaces = (text: string) => text.replaceAll(' ', '')

/** Runs a programme from question to question. A step must end before the next one is started. */
export function createRun(given: RunningProgram, lifetime: Lifetime) {
  const program = shallowReactive(withPathLast(given))
  const scores = createScores(program)
  /** The id of the question that was answered last in this run. */
  let position: string | undefined
  /** The service may have added logs that `log` lacks. The run would log those chains a second time. */
  let isStale = false
  /** The service has refused to log a chain whose value nothing else in the programme uses. */
  let hasRefusedChain = false
  const failedIds = new Set<string>()

  function replaceProgram(newest: RunningProgram) {
    Object.assign(program, withPathLast(newest))
    scores.unmarkScoresOfService()
    isStale = false
  }

  async function refreshLog() {
    if (!isStale) return
    const log = await readLogs(program)
    replaceProgram({ ...program, log })
    lifetime.signal.throwIfAborted()
  }

  /** `send` returns whether it sent a request. */
  async function save(send: () => Promise<boolean>) {
    await refreshLog()
    isStale = true
    isStale = await send()
    lifetime.signal.throwIfAborted()
    await refreshLog()
  }

  async function saveAnswer(chain: ProgramChain, send: () => Promise<boolean>) {
    await refreshLog()
    // Update the path: the question may have been open for days, and time may have changed the branches.
    replaceProgram(program)
    // Retry the refused chain before the answer: after the last answer the service accepts no more logs. A
    // correction is sent first, since it may make the chain unnecessary.
    if (hasRefusedChain && !getLog(program, chain.id)) {
      const seen = new Set<string>()
      for (let owed; (owed = scores.getNextToRecompute(seen)); seen.add(owed.id)) {
        await tryToLog(owed).catch((failure) => {
          // A chain that fails again must not block the answer.
          if (!(failure instanceof HttpFailure)) throw failure
        })
      }
    }
    await save(() => {
      scores.markScoresAfter(chain)
      return send()
    })
    scores.unmarkScoresOfService()
    position = chain.id
  }

  /** Logs a chain that has no question. */
  async function log(chain: ProgramChain) {
    await save(() => saveChain(program, chain, compute(program, chain)))
    scores.markComputed(chain)
    failedIds.delete(chain.id)
  }

  /**
   * Logs a chain. Returns the failure if the service refuses the log, has none yet, and the run can go on
   * without it.
   */
  async function tryToLog(chain: ProgramChain) {
    try {
      await log(chain)
    } catch (failure) {
      const isFirst = !failedIds.has(chain.id)
      failedIds.add(chain.id)
      if (!isRefusal(chain, failure, isFirst)) throw failure
      await refreshLog()
      const isLogged = getLog(program, chain.id)
      if (!isLogged && isUsed(program, chain)) throw failure
      reportFault(failure, 'programme')
      if (!isLogged) return failure
      // The service has a value of its own, which counts.
      scores.markComputed(chain)
    }
  }

  function complete(): Outcome {
    scores.clear()
    return { is: 'completed' }
  }

  async function goToNextQuestion(): Promise<Outcome> {
    const seen = new Set<string>()
    let refusal: HttpFailure | undefined
    hasRefusedChain = false
    for (;;) {
      await refreshLog()
      const owed = scores.getNextToRecompute(seen)
      const { chain, isLoop } = owed
        ? { chain: owed, isLoop: false }
        : getNextChainFromLog(program, position, seen)
      if (!chain) {
        // The programme must not end while the service lacks a score.
        if (refusal) throw refusal
        return complete()
      }
      if (isLoop || !knownTypes.includes(chain.type)) {
        // Only the service can resolve this, so read its log again at the next attempt.
        isStale = true
        return { is: 'stuck' }
      }
      if (!silentChains.has(chain.type)) {
        hasRefusedChain = refusal !== undefined
        return { is: 'question', chain }
      }

      seen.add(chain.id)
      refusal = (await tryToLog(chain)) ?? refusal
    }
  }

  function outcomeOf(failure: unknown, otherwise: 'failed' | 'stuck'): Outcome {
    if (lifetime.isOver) return { is: otherwise }
    if (!(failure instanceof HttpFailure)) throw failure
    const { status, request } = failure
    const isRead = request.method === 'GET'
    if (isRead && status === 410) return complete()
    return { is: !isRead && status === 405 ? 'closed' : otherwise }
  }

  const goOn = () => goToNextQuestion().catch((failure) => outcomeOf(failure, 'stuck'))

  return {
    program,
    /** Continues after the question that was answered last, or at first after the last log. */
    goOn,

    /** Saves the answer to a question and continues from there. */
    answer: (chain: ProgramChain, send: () => Promise<boolean>) =>
      saveAnswer(chain, send).then(goOn, (failure) => outcomeOf(failure, 'failed')),

    /** Takes over the same programme in another language. */
    replace: replaceProgram,
  }
}
