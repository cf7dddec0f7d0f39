import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import type { Maybe } from '@/_core/kernel/optional'

type Id = Maybe<string>

/** Returns the number of stored answers of a programme, or false if the service has sent no list of them. */
export const thereAreLogs = ({ log }: RunningProgram) => (log ? log.length : false)

/** Returns the newest stored answer to a question. Some services keep the older ones as well. */
export const getLog = ({ log }: RunningProgram, id: Id) => log?.findLast(({ to }) => to === id)

export const getLogValue = (program: RunningProgram, id: Id) =>
  getLog(program, id)?.results?.[0]?.value

/**
 * Finds a step of a programme by its id. For the id of a row in a matrix question, returns the whole
 * question.
 */
export function findChainOrParentChain({ project }: RunningProgram, id: Id) {
  const chains = project.nodeDataArray
  return (
    chains.find((chain) => chain.id === id) ??
    chains.find((chain) => chain.chains?.some((row) => row.id === id))
  )
}

/** Finds a step of a programme, or a single row of a matrix question, by its id. */
export function findChain(program: RunningProgram, id: Id): ProgramChain | undefined {
  const chain = findChainOrParentChain(program, id)
  return chain?.id === id ? chain : chain?.chains?.find((row) => row.id === id)
}
