/** Loops: chains that can lead back to themselves, such as questions that are asked for each medicine. */
import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { cachedBy } from './cached-by'

const chainsOf = ({ project }: RunningProgram) => project.nodeDataArray

/**
 * For each chain id, the ids of the chains that some answers can lead to. In a loop, this includes its own.
 */
const reachableIds = cachedBy(chainsOf, (program) => {
  const nextIds = new Map(
    chainsOf(program).map(({ id, toId, options }) => [
      id,
      [toId, ...(options ?? []).map((option) => option.toId)],
    ]),
  )
  return new Map(
    chainsOf(program).map(({ id }) => {
      const reachable = new Set(nextIds.get(id))
      for (const from of reachable) nextIds.get(from!)?.forEach((to) => reachable.add(to))
      return [id, reachable]
    }),
  )
})

export const canLeadTo = (program: RunningProgram, from: ProgramChain, to: ProgramChain) =>
  reachableIds(program).get(from.id)!.has(to.id)

const loops = cachedBy(chainsOf, (program) => {
  const loopOf = (chain: ProgramChain) =>
    chainsOf(program).filter(
      (other) => canLeadTo(program, chain, other) && canLeadTo(program, other, chain),
    )
  return new Map(
    chainsOf(program).map((chain) => [chain.id, new Set(loopOf(chain).flatMap(withRows))]),
  )
})

/** The ids of all chains in the same loop, and of their matrix rows. Empty for a chain outside of loops. */
export const getLoop = (program: RunningProgram, { id }: ProgramChain) => loops(program).get(id)!

/** The ids of a chain and of its matrix rows. */
export const withRows = ({ id, chains }: ProgramChain) => [
  id,
  ...(chains ?? []).map((row) => row.id),
]
