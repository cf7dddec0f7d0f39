import type { ProgramExecution } from '../data/records/program'
import { readDate } from '../dates/read-date'
import { PROGRAMS_CONSTANTS } from './programs-constants'

const { ACTIVE, POLICIES } = PROGRAMS_CONSTANTS.filterMetadataGroups

/** The first of each group carries its heading. */
export type GroupedProgram = ProgramExecution & { first?: boolean }

export const isOfGroup = (program: ProgramExecution, groups: readonly string[]) =>
  groups.includes(program.metadata?.group ?? '')

/** It waits for an answer: new, begun, or a policy that is open. */
export const isActiveProgram = (program: ProgramExecution) => isOfGroup(program, ACTIVE)

export const isDecidedPolicy = (program: ProgramExecution) => isOfGroup(program, POLICIES)

/** In milliseconds since 1970; 0 where the service does not tell. */
export const visibleSince = ({ visibleIn }: ProgramExecution) => readDate(visibleIn)?.getTime() ?? 0

/** Group after group, the newest first in each. Those of no known group drop out. */
export const groupPrograms = (programs: ProgramExecution[]): GroupedProgram[] =>
  [...ACTIVE, ...POLICIES].flatMap((group) =>
    programs
      .filter((program) => isOfGroup(program, [group]))
      .sort((one, other) => visibleSince(other) - visibleSince(one))
      .map((program, position) => (position === 0 ? { ...program, first: true } : program)),
  )
