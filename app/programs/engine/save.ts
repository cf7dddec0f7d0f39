import type { ChainRow, ProgramLog, RunningProgram } from '@/_core/data/records/program'
import { OrvaneChain } from '@/_core/data/small-services'
import { isRecord } from '@/_core/kernel/fields'
import { getLog, getLogValue } from './find'

const executionOf = ({ token }: RunningProgram) => OrvaneChain().one('executions', token)

/**
 * Loads the stored answers and scores of a programme. The request fails with status 410 if the programme is
 * finished.
 */
export const readLogs = (program: RunningProgram) =>
  executionOf(program).all('logs').identifiedBy('to').getList<ProgramLog>()

function logOf({ id, variable }: ChainRow, value?: unknown) {
  const name = variable?.name
  return { to: id, at: new Date().toISOString(), results: name ? [{ name, value }] : [] }
}

/** Compares two logged values. Null equals undefined: a service may return null for a missing value. */
export function isEqual(one: unknown, other: unknown): boolean {
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((item, at) => isEqual(item, other[at]))
  }
  if (isRecord(one) && isRecord(other)) {
    return Object.keys({ ...one, ...other }).every((name) => isEqual(one[name], other[name]))
  }
  return (one ?? null) === (other ?? null)
}

/**
 * Saves an answer or a score, unless the same value is stored already. Returns whether it sent a request. Does not
 * update `program.log`: the caller must load it again, because the service may have added scores.
 */
export async function saveChain(program: RunningProgram, chain: ChainRow, value?: unknown) {
  const isLogged = getLog(program, chain.id)
  if (isLogged && isEqual(value, getLogValue(program, chain.id))) return false

  const log = logOf(chain, value)
  if (isLogged) await executionOf(program).one('logs', chain.id).put(log)
  else await executionOf(program).all('logs').post(log)
  return true
}

/**
 * Saves the answers to all rows of a matrix question in one request, unless none of them has changed. Returns
 * whether it sent a request.
 */
export async function saveChains(
  program: RunningProgram,
  matrix: ChainRow & { chains?: (ChainRow & { answer?: unknown })[] | null },
) {
  const rows = matrix.chains ?? []
  const isUnchanged = rows.every(({ id, answer }) => isEqual(answer, getLogValue(program, id)))
  if (getLog(program, matrix.id) && isUnchanged) return false

  const logs = [logOf(matrix), ...rows.map((row) => logOf(row, row.answer))]
  await executionOf(program).all('logs-batch').patch(logs)
  return true
}
