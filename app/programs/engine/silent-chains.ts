import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { CHAIN_TYPES } from './chain-types'
import { evaluateSentence } from './evaluate-sentence'

type SilentChain = (program: RunningProgram, chain: ProgramChain) => unknown

/** JSON would make null of what is no finite number, and to others null may be 0. */
const loggable = (result: unknown) =>
  typeof result === 'number' && !Number.isFinite(result) ? undefined : result

const chainHidden: SilentChain = (program, { value }) => loggable(evaluateSentence(program, value))
const chainArithmetic: SilentChain = (program, { sentence }) =>
  loggable(evaluateSentence(program, sentence))

/** The walk takes the branch, once the chain is logged. */
const chainConditional: SilentChain = () => undefined
const chainCallback: SilentChain = () => undefined
const chainProfileRequest: SilentChain = () => undefined

/** The chains that ask nothing and are logged at once, each with what gives its value. */
export const silentChains = new Map<string, SilentChain>([
  [CHAIN_TYPES.conditional, chainConditional],
  [CHAIN_TYPES.hidden, chainHidden],
  [CHAIN_TYPES.arithmetic, chainArithmetic],
  [CHAIN_TYPES.callback, chainCallback],
  [CHAIN_TYPES.profileRequest, chainProfileRequest],
])
