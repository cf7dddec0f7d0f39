/**
 * An answer can be corrected after a score was computed from it. The service computes its own chains
 * anew then, but not those that it leaves to the device; and no log says who wrote it.
 */
import type { ProgramChain, ProgramLog, RunningProgram } from '@/_core/data/records/program'
import { CHAIN_TYPES, typesOfService } from './chain-types'

const isComputed = ({ type }: ProgramChain) =>
  type === CHAIN_TYPES.hidden || type === CHAIN_TYPES.arithmetic

/** The ids of the chains that were logged before, and stand in `logs` with another time. */
export function rewrittenIn(logs: ProgramLog[], known: RunningProgram) {
  const times = new Map(known.log?.map(({ to, at }) => [to, at]))
  return logs.filter(({ to, at }) => times.has(to) && times.get(to) !== at).map(({ to }) => to)
}

/** The computed chains that were logged no later than the correction of an answer before them. */
export function outdatedChains(program: RunningProgram, corrected: ReadonlySet<string>) {
  const logs = timedLogs(program)
  const earlier = correctedEarlier(logs)
  const outdated: ProgramChain[] = []
  let correctedAt = -Infinity
  for (const { chain, time } of logs) {
    if (isComputed(chain)) {
      if (time <= correctedAt) outdated.push(chain)
    } else if (corrected.has(chain.id) || earlier.has(chain.id)) {
      correctedAt = Math.max(correctedAt, time)
    }
  }
  return outdated
}

/** The log of a matrix speaks for its rows. */
function timedLogs({ log, project }: RunningProgram) {
  const chains = new Map(project.nodeDataArray.map((chain) => [chain.id, chain]))
  return (log ?? [])
    .map(({ to, at }) => ({ chain: chains.get(to)!, time: Date.parse(at ?? '') }))
    .filter(({ chain, time }) => chain && !Number.isNaN(time))
}

/** A correction keeps its place in the log, so it shows by an older answer behind it. */
function correctedEarlier(logs: ReturnType<typeof timedLogs>) {
  const ids = new Set<string>()
  let oldest = Infinity
  // The clock of the service is not that of the phone: its logs tell nothing here.
  const answers = logs.filter(({ chain }) => !typesOfService.includes(chain.type))
  for (const { chain, time } of answers.reverse()) {
    if (time > oldest) ids.add(chain.id)
    else oldest = time
  }
  return ids
}

/** The programme as it was when the chain came up: a running total must not count itself. */
export function asItWasAt(program: RunningProgram, { id }: ProgramChain): RunningProgram {
  const place = program.log?.findIndex(({ to }) => to === id) ?? -1
  return place < 0 ? program : { ...program, log: program.log!.slice(0, place) }
}
