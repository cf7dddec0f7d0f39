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

/** Where a step has led. */
export type Outcome =
  | { is: 'question'; chain: ProgramChain }
  | { is: 'completed' }
  /** The service takes no more answers. */
  | { is: 'closed' }
  /** The answer may not have arrived: its chain stays. */
  | { is: 'failed' }
  /** Between two questions there is no way on for now; `goOn` tries again. */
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

/** Whether a text, a branch or another score of the programme builds on it. */
const isUsed = ({ project }: RunningProgram, { variable }: ProgramChain) =>
  squeeze(JSON.stringify(project.nodeDataArray)).includes(squeeze(`{${variable?.name}}`))

const squeeze = (text: string) => text.replaceAll(' ', '')

/** Leads through a programme from question to question. It takes one step at a time. */
export function createRun(given: RunningProgram, lifetime: Lifetime) {
  const program = shallowReactive(withPathLast(given))
  const scores = createScores(program)
  /** The question that was answered last in this run. */
  let position: string | undefined
  /** The service may know more than `log`: by that, a chain would be logged twice. */
  let isStale = false
  /** The service has refused a score, and nothing here builds on it. */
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

  /** `send` tells whether it has sent anything. */
  async function save(send: () => Promise<boolean>) {
    await refreshLog()
    isStale = true
    isStale = await send()
    lifetime.signal.throwIfAborted()
    await refreshLog()
  }

  async function pass(chain: ProgramChain, send: () => Promise<boolean>) {
    await refreshLog()
    // The question may have stood open for days, and the way lead elsewhere by now.
    take(program)
    // It is sent again before the answer: after the last one the service takes nothing more. A correction
    // goes first, since it may spare the score.
    if (lacksScore && !getLog(program, chain.id)) {
      const seen = new Set<string>()
      for (let owed; (owed = scores.getNextOwed(seen)); seen.add(owed.id)) {
        await tryToLog(owed).catch((failure) => {
          // It holds up no answer.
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

  /** Logs a chain without a view. */
  async function log(chain: ProgramChain) {
    await save(() => saveChain(program, chain, compute(program, chain)))
    scores.markComputed(chain)
  }

  /** Returns the failure if the service refuses the log, has none yet, and the run can go on without it. */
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
      // What the service says itself counts.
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
        // There is nothing to go on to, and the service still lacks a score.
        if (refusal) throw refusal
        return complete()
      }
      if (isCircle || !knownTypes.includes(chain.type)) {
        // Only the service can help here.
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
    /** From the chain that was passed last; at first from the last log. */
    goOn,

    /** Saves the answer to a question, and goes on from there. */
    answer: (chain: ProgramChain, send: () => Promise<boolean>) =>
      pass(chain, send).then(goOn, (failure) => outcomeOf(failure, 'failed')),

    /** The same programme, read anew in another language. */
    replace: take,
  }
}
