import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { PROGRAM_GROUPS } from '@/_core/programs/programs-constants'
import { CHAIN_TYPES } from './engine/chain-types'
import { findChain, getLogValue } from './engine/find'

/**
 * What the user is told at the end. Of a policy, that is what they said in its last policy chain; its
 * author may have put it as another question, and then the last answer counts.
 */
export function createLastWord(program: RunningProgram) {
  const isPolicy = (chain?: ProgramChain) => chain?.type === CHAIN_TYPES.policy
  const logged = program.log?.findLast(({ to }) => isPolicy(findChain(program, to)))
  // The logs of a finished programme cannot be read, so the last answer is in none.
  let isAccepted = Boolean(logged && getLogValue(program, logged.to))
  const hasPolicyChain = program.project.nodeDataArray.some(isPolicy)
  const isOpenPolicy = program.metadata?.group === PROGRAM_GROUPS.policy

  return {
    hear(chain: ProgramChain, answer: unknown) {
      const decides = hasPolicyChain ? isPolicy(chain) : answer !== undefined
      if (decides) isAccepted = Boolean(answer)
    },
    /** A translation key. */
    get() {
      if (!isOpenPolicy) return 'PROGRAMS.RUN.POPUP_ALERT.PROGRAM_COMPLETED'
      return isAccepted
        ? 'PROGRAMS.RUN.POPUP_ALERT.PROGRAM_POLICY_ACCEPTED'
        : 'PROGRAMS.RUN.POPUP_ALERT.PROGRAM_POLICY_NOT_ACCEPTED'
    },
  }
}
