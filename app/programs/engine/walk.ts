/** Where the user stands in a programme follows from its log, and from nothing else. */
import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { PROGRAM_STATUSES } from '@/_core/programs/programs-constants'
import { CHAIN_TYPES, typesOfService } from './chain-types'
import { evaluateSentence } from './evaluate-sentence'
import { findChain, findChainOrParentChain, getLog, thereAreLogs } from './find'

/** Of a conditional chain: the first branch whose condition holds, else the last without one. */
export function getChainToId(program: RunningProgram, { toId, type, options }: ProgramChain) {
  if (toId || type !== CHAIN_TYPES.conditional) return toId
  const branch =
    options?.find(({ value }) => evaluateSentence(program, value)) ??
    options?.findLast(({ value }) => !value)
  return branch?.toId
}

/** The id of what follows the given chain if that is logged, else of what follows the last log. */
export function getLastLogChainId(program: RunningProgram, chainId?: string) {
  const log = getLog(program, chainId) ?? program.log?.at(-1)
  const chain = log && findChainOrParentChain(program, log.to)
  return chain && getChainToId(program, chain)
}

/** The chain to show after the given one; the first of all while nothing is logged. */
export function getChain(program: RunningProgram, chainId?: string) {
  const { startChainId } = program.project
  const id = thereAreLogs(program) ? getLastLogChainId(program, chainId) : startChainId
  return id ? findChain(program, id) : undefined
}

/** The chain on which a run opens; none when there is nothing left to answer. */
export const getNextChain = (program: RunningProgram) =>
  program.status === PROGRAM_STATUSES.finished ? undefined : getChain(program)

/**
 * The next chain that is up to the device; none at the end. What the service has logged is passed
 * over, but not what the run has `computed` itself: that may come out otherwise now. Where those
 * that are passed over form a circle, it gives the one that closes it.
 */
export function getNextChainFromLog(
  program: RunningProgram,
  chainId?: string,
  computed: ReadonlySet<string> = new Set(),
) {
  const isDone = ({ id, type }: ProgramChain) =>
    typesOfService.includes(type) && getLog(program, id) && !computed.has(id)

  const passed = new Set<string>()
  let chain = getChain(program, chainId)
  while (chain && isDone(chain)) {
    if (passed.has(chain.id)) return { chain, isCircle: true }
    passed.add(chain.id)
    chain = getChain(program, chain.id)
  }
  return { chain, isCircle: false }
}

/** The latest chain before the given one that the user has answered. */
export function getPrevChainFromChain(program: RunningProgram, { id }: ProgramChain) {
  const logs = program.log ?? []
  const own = logs.findIndex(({ to }) => to === id)
  for (const { to } of logs.slice(0, own < 0 ? undefined : own).reverse()) {
    const chain = findChainOrParentChain(program, to)
    if (chain && isForUser(chain)) return chain
  }
}

const isForUser = ({ type }: ProgramChain) =>
  type !== CHAIN_TYPES.conditional && !typesOfService.includes(type)

/** From 0 to 100, not rounded. */
export function getPercentage(program: RunningProgram) {
  const logs = thereAreLogs(program)
  if (!logs) return 0
  if (!getLastLogChainId(program)) return 100
  const chains = program.project.nodeDataArray.flatMap((chain) => [chain, ...(chain.chains ?? [])])
  return Math.min((logs * 100) / chains.length, 100)
}
