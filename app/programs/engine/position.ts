/** Finds the place at which a programme continues when it is opened. */
import type { ProgramLog, RunningProgram } from '@/_core/data/records/program'
import { typesLoggedByService } from './chain-types'
import { isPointInTime } from './chains-without-question'
import { findChain } from './find'
import { getLoop } from './loops'
import { getPath, logsOf, moveToEnd, timeOf } from './path'

/**
 * Moves the stored value after which the programme continues to the end of its log. This is the last value on the
 * user's path. But if a loop follows the newest value, the user goes on from there, because the answers and scores in
 * the loop may belong to an earlier round.
 */
export function withPositionLast(program: RunningProgram): RunningProgram {
  const path = getPath(program)
  const log = moveToEnd(logsOf(program), [...new Set(path.flatMap(({ logs }) => logs))])
  // Leave out steps such as scores: the service may store them at any time. But a point in time shows how far the user
  // has come, because a wait can begin with it.
  const isOfUser = ({ to }: ProgramLog) => {
    const chain = findChain(program, to)
    return chain && (isPointInTime(chain) || !typesLoggedByService.includes(chain.type))
  }
  const newest = log
    .filter(isOfUser)
    .toSorted((one, other) => timeOf(one) - timeOf(other))
    .slice(-1)
  const place = path.findLastIndex(({ logs }) => logs.includes(newest[0]!))
  const isLoopAhead = path.slice(place + 1).some(({ chain }) => getLoop(program, chain).size > 0)
  return { ...program, log: isLoopAhead ? moveToEnd(log, newest) : log }
}
