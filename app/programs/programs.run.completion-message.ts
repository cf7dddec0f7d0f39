import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { PROGRAM_GROUPS } from '@/_core/programs/programs-constants'
import { CHAIN_TYPES, typesLoggedByService } from './engine/chain-types'
import { findChain, getLogValue } from './engine/find'

/**
 * Chooses the message at the end of a programme. If the programme asks the user to accept a policy, the
 * message says whether they did. This is decided by the last question of the type "policy". If there is none,
 * the last yes-or-no answer decides.
 */
export function createCompletionMessage(program: RunningProgram) {
  const isPolicy = (chain: ProgramChain) => chain.type === CHAIN_TYPES.policy
  const hasPolicyChain = program.project.nodeDataArray.some(isPolicy)
  const isOpenPolicy = program.metadata?.group === PROGRAM_GROUPS.policy

  function decides(chain: ProgramChain, answer: unknown) {
    if (hasPolicyChain) return isPolicy(chain)
    return typeof answer === 'boolean' && !typesLoggedByService.includes(chain.type)
  }

  const decided = program.log?.findLast(({ to }) => {
    const chain = findChain(program, to)
    return chain && decides(chain, getLogValue(program, to))
  })
  let decision: unknown = decided && getLogValue(program, decided.to)

  return {
    /**
     * Records an answer if it decides about the message. It must be recorded here, because the stored answers
     * can't be loaded once the programme is finished.
     */
    recordAnswer(chain: ProgramChain, answer: unknown) {
      if (decides(chain, answer)) decision = answer
    },
    /** Returns the translation key of the message at the end of the programme. */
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
