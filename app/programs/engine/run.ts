import { shallowReactive } from 'vue'
import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { HttpFailure } from '@/_core/http/request'
import type { Lifetime } from '@/_core/kernel/lifetime'
import { CHAIN_TYPES } from './chain-types'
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

/** Leads through a programme from question to question. It takes one step at a time. */
export function createRun(given: RunningProgram, lifetime: Lifetime) {
  const program = shallowReactive({ ...given })
  /** The chains without a view that this run has logged. */
  const computed = new Set<string>()
  /** The chain that was saved last. */
  let position: string | undefined
  /** The service may know more than `log`: by that, a chain would be logged twice. */
  let isStale = false

  async function refreshLog() {
    if (!isStale) return
    program.log = await readLogs(program)
    isStale = false
    lifetime.signal.throwIfAborted()
  }

  /** `send` tells whether it has sent anything. */
  async function save({ id }: ProgramChain, send: () => Promise<boolean>) {
    await refreshLog()
    isStale = true
    isStale = await send()
    lifetime.signal.throwIfAborted()
    await refreshLog()
    position = id
  }

  async function walk(): Promise<Outcome> {
    await refreshLog()
    const passed = new Set<string>()
    for (;;) {
      const { chain, isCircle } = getNextChainFromLog(program, position, computed)
      if (!chain) return { is: 'completed' }
      if (isCircle || passed.has(chain.id) || !knownTypes.includes(chain.type)) {
        // Only the service can help here.
        isStale = true
        return { is: 'stuck' }
      }
      const valueOf = silentChains.get(chain.type)
      if (!valueOf) return { is: 'question', chain }

      passed.add(chain.id)
      computed.add(chain.id)
      await save(chain, () => saveChain(program, chain, valueOf(program, chain)))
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
    /** From the chain that was saved last; at first from the last log. */
    goOn,

    /** Saves the answer to a question, and goes on from there. */
    answer: (chain: ProgramChain, send: () => Promise<boolean>) =>
      save(chain, send).then(goOn, (failure) => outcomeOf(failure, 'failed')),

    /** The same programme, read anew in another language. */
    replace(other: RunningProgram) {
      Object.assign(program, other, { log: other.log })
      isStale = false
    },
  }
}
