import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import type { Maybe } from '@/_core/kernel/optional'

type Id = Maybe<string>

/** Returns the number of logs, or false if the service sent no list of logs. */
export const thereAreLogs = ({ log }: RunningProgram) => (log ? log.length : false)

/** Returns the newest log of a chain. Some services keep the older logs as well. */
export const getLog = ({ log }: RunningProgram, id: Id) => log?.findLast(({ to }) => to === id)

export const getLogValue = (program: RunningProgram, id: Id) =>
  getLog(program, id)?.results?.[0]?.value

/** Finds a chain by id. For the id of a matrix row, returns the matrix. */
export function findChainOrParentChain({ project }: RunningProgram, id: Id) {
  const chains = project.nodeDataArray
  return (
    chains.find((chain) => chain.id === id) ??
    chains.find((chain) => chain.chains?.some((row) => row.id === id))
  )
}

/** Finds a chain or a matrix row by id. */
export function findChain(program: RunningProgram, id: Id): ProgramChain | undefined {
  const chain = findChainOrParentChain(program, id)
  return chain?.id === id ? chain : chain?.chains?.find((row) => row.id === id)
}
