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

const scoreTypes: string[] = [CHAIN_TYPES.arithmetic, CHAIN_TYPES.hidden]

/**
 * Whether the service has refused to log one of the chains that it can log itself. It may refuse it each
 * time, so the run goes on without the log. A score must be refused clearly, since other chains may need
 * its value. For a callback, a status 500 is enough, and any failure if it is not the first.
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
  return !scoreTypes.includes(type) && (status === 500 || !isFirst)
}

/** Whether a text, a branch or another score of the programme uses the chain's variable. */
const isUsed = ({ project }: RunningProgram, { variable }: ProgramChain) =>
  squeeze(JSON.stringify(project.nodeDataArray)).includes(squeeze(`{${variable?.name}}`))

const squeeze = (text: string) => text.replaceAll(' ', '')

/** Runs a programme from question to question. A step must end before the next one is started. */
export function createRun(given: RunningProgram, lifetime: Lifetime) {
  const program = shallowReactive(withPathLast(given))
  const scores = createScores(program)
  /** The id of the question that was answered last in this run. */
  let position: string | undefined
  /** The service may have added logs that `log` lacks. The run would log those chains a second time. */
  let isStale = false
  /** The service has refused a score that nothing else in the programme uses. */
  let lacksScore = false
  const failedIds = new Set<string>()

  function take(newest: RunningProgram) {
    Object.assign(program, withPathLast(newest))
    scores.unmarkScoresOfService()
    isStale = false
  }

  async function refreshLog() {
    if (!isStale) return
    const log = await readLogs(program)
    take({ ...program, log })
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

  async function pass(chain: ProgramChain, send: () => Promise<boolean>) {
    await refreshLog()
    // Update the path: the question may have been open for days, and time may have changed the branches.
    take(program)
    // Retry a refused score before the answer: after the last answer the service accepts no more logs. A
    // correction is sent first, since it may make the score unnecessary.
    if (lacksScore && !getLog(program, chain.id)) {
      const seen = new Set<string>()
      for (let owed; (owed = scores.getNextOwed(seen)); seen.add(owed.id)) {
        await tryToLog(owed).catch((failure) => {
          // A score that fails again must not block the answer.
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

  async function walk(): Promise<Outcome> {
    const seen = new Set<string>()
    let refusal: HttpFailure | undefined
    lacksScore = false
    for (;;) {
      await refreshLog()
      const owed = scores.getNextOwed(seen)
      const { chain, isCircle } = owed
        ? { chain: owed, isCircle: false }
        : getNextChainFromLog(program, position, seen)
      if (!chain) {
        // The programme must not end while the service lacks a score.
        if (refusal) throw refusal
        return complete()
      }
      if (isCircle || !knownTypes.includes(chain.type)) {
        // Only the service can resolve this, so read its log again at the next attempt.
        isStale = true
        return { is: 'stuck' }
      }
      if (!silentChains.has(chain.type)) {
        lacksScore = refusal !== undefined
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

  const goOn = () => walk().catch((failure) => outcomeOf(failure, 'stuck'))

  return {
    program,
    /** Continues after the question that was answered last, or at first after the last log. */
    goOn,

    /** Saves the answer to a question and continues from there. */
    answer: (chain: ProgramChain, send: () => Promise<boolean>) =>
      pass(chain, send).then(goOn, (failure) => outcomeOf(failure, 'failed')),

    /** Takes over the same programme in another language. */
    replace: take,
  }
}
