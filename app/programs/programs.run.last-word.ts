import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { PROGRAM_GROUPS } from '@/_core/programs/programs-constants'
import { CHAIN_TYPES, typesOfService } from './engine/chain-types'
import { findChain, getLogValue } from './engine/find'

/**
 * What the user is told at the end. Of a policy, that is what they said in its last policy chain; its
 * author may have put it as another question, and then only a plain yes or no tells what was decided.
 */
export function createLastWord(program: RunningProgram) {
  const isPolicy = (chain: ProgramChain) => chain.type === CHAIN_TYPES.policy
  const hasPolicyChain = program.project.nodeDataArray.some(isPolicy)
  const isOpenPolicy = program.metadata?.group === PROGRAM_GROUPS.policy

  function decides(chain: ProgramChain, answer: unknown) {
    if (hasPolicyChain) return isPolicy(chain)
    return typeof answer === 'boolean' && !typesOfService.includes(chain.type)
  }

  // The logs of a finished programme cannot be read, so the last answer is in none.
  const decided = program.log?.findLast(({ to }) => {
    const chain = findChain(program, to)
    return chain && decides(chain, getLogValue(program, to))
  })
  let decision: unknown = decided && getLogValue(program, decided.to)

  return {
    hear(chain: ProgramChain, answer: unknown) {
      if (decides(chain, answer)) decision = answer
    },
    /** A translation key. */
    get() {
      if (!isOpenPolicy) return 'PROGRAMS.RUN.POPUP_ALERT.PROGRAM_COMPLETED'
      if (!hasPolicyChain && decision === undefined) {
        return 'PROGRAMS.RUN.POPUP_ALERT.PROGRAM_POLICY_COMPLETED'
      }
      return decision
        ? 'PROGRAMS.RUN.POPUP_ALERT.PROGRAM_POLICY_ACCEPTED'
        : 'PROGRAMS.RUN.POPUP_ALERT.PROGRAM_POLICY_NOT_ACCEPTED'
    },
  }
}
