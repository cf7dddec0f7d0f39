import { shallowReactive } from 'vue'
import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { HttpFailure } from '@/_core/http/request'
import type { Lifetime } from '@/_core/kernel/lifetime'
import { CHAIN_TYPES } from './chain-types'
import { asItWasAt, outdatedChains, rewrittenIn } from './corrections'
import { getLog } from './find'
import { readLogs, saveChain } from './save'
import { silentChains } from './silent-chains'
import { getNextChainFromLog } from './walk'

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
const refusals: unknown[] = [400, 403, 409]

/** Leads through a programme from question to question. It takes one step at a time. */
export function createRun(given: RunningProgram, lifetime: Lifetime) {
  const program = shallowReactive({ ...given })
  /** The chains without a view that this run has logged. */
  const computed = new Set<string>()
  /** The chains that were logged anew during this run: by the device, and by the service. */
  const corrected = new Set<string>()
  const ofService = new Set<string>()
  /** The chain from which the walk goes on. */
  let position: string | undefined
  /** The chain that was sent last, whether or not it arrived. */
  let sent: string | undefined
  /** The service may know more than `log`: by that, a chain would be logged twice. */
  let isStale = false

  async function refreshLog() {
    if (!isStale) return
    const logs = await readLogs(program)
    for (const id of rewrittenIn(logs, program)) (id === sent ? corrected : ofService).add(id)
    program.log = logs
    isStale = false
    lifetime.signal.throwIfAborted()
  }

  /** `send` tells whether it has sent anything. */
  async function save({ id }: ProgramChain, send: () => Promise<boolean>) {
    await refreshLog()
    sent = id
    isStale = true
    isStale = await send()
    lifetime.signal.throwIfAborted()
    await refreshLog()
  }

  async function pass(chain: ProgramChain, send: () => Promise<boolean>) {
    await save(chain, send)
    position = chain.id
  }

  const compute = (chain: ProgramChain) =>
    saveChain(program, chain, silentChains.get(chain.type)!(asItWasAt(program, chain), chain))

  /** At once, and not when the walk comes to a score: the user may leave before that. */
  async function followCorrections() {
    for (const chain of outdatedChains(program, corrected)) {
      // Its log is gone when the score before it has led another way.
      if (ofService.has(chain.id) || !getLog(program, chain.id)) continue
      await save(chain, () => compute(chain).catch((failure) => leaveToService(chain, failure)))
    }
  }

  /** The service refuses a value for a chain that it computes itself. */
  function leaveToService({ id }: ProgramChain, failure: unknown) {
    if (!(failure instanceof HttpFailure && refusals.includes(failure.status))) throw failure
    ofService.add(id)
    return false
  }

  async function walk(): Promise<Outcome> {
    await refreshLog()
    await followCorrections()
    const passed = new Set<string>()
    for (;;) {
      const { chain, isCircle } = getNextChainFromLog(program, position, computed)
      if (!chain) return { is: 'completed' }
      if (isCircle || passed.has(chain.id) || !knownTypes.includes(chain.type)) {
        // Only the service can help here.
        isStale = true
        return { is: 'stuck' }
      }
      if (!silentChains.has(chain.type)) return { is: 'question', chain }

      passed.add(chain.id)
      computed.add(chain.id)
      await pass(chain, () => compute(chain))
    }
  }

  function outcomeOf(failure: unknown, otherwise: 'failed' | 'stuck'): Outcome {
    if (lifetime.isOver) return { is: otherwise }
    if (!(failure instanceof HttpFailure)) throw failure
    const { status, request } = failure
    const isRead = request.method === 'get'
    if (isRead && status === 410) return { is: 'completed' }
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
    replace(other: RunningProgram) {
      Object.assign(program, other, { log: other.log })
      isStale = false
    },
  }
}
