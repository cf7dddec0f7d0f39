import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import type { Maybe } from '@/_core/kernel/optional'

type Id = Maybe<string>

/** How many logs there are; false where the service sent no list of them. */
export const thereAreLogs = ({ log }: RunningProgram) => (log ? log.length : false)

/** A service may keep the old log of a chain beside the new one. */
export const getLog = ({ log }: RunningProgram, id: Id) => log?.findLast(({ to }) => to === id)

export const getLogValue = (program: RunningProgram, id: Id) =>
  getLog(program, id)?.results?.[0]?.value

/** A chain of the graph; for a row of a matrix, that matrix. */
export function findChainOrParentChain({ project }: RunningProgram, id: Id) {
  const chains = project.nodeDataArray
  return (
    chains.find((chain) => chain.id === id) ??
    chains.find((chain) => chain.chains?.some((row) => row.id === id))
  )
}

/** A chain of the graph, or a row of a matrix. */
export function findChain(program: RunningProgram, id: Id): ProgramChain | undefined {
  const chain = findChainOrParentChain(program, id)
  return chain?.id === id ? chain : chain?.chains?.find((row) => row.id === id)
}
