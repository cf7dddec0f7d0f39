import type { ProgramExecution } from '../data/records/program'
import { readDate } from '../dates/read-date'
import { PROGRAMS_CONSTANTS } from './programs-constants'

const { ACTIVE, POLICIES } = PROGRAMS_CONSTANTS.filterMetadataGroups

/** `first` marks the first programme of its group, above which the list shows the group's heading. */
export type GroupedProgram = ProgramExecution & { first?: boolean }

export const isOfGroup = (program: ProgramExecution, groups: readonly string[]) =>
  groups.includes(program.metadata?.group ?? '')

/** Whether the user still has to answer a programme: it is new, in progress or an undecided policy. */
export const isActiveProgram = (program: ProgramExecution) => isOfGroup(program, ACTIVE)

export const isDecidedPolicy = (program: ProgramExecution) => isOfGroup(program, POLICIES)

/** When a programme became visible, in milliseconds since 1970, or 0 if the service gives no date. */
export const visibleSince = ({ visibleIn }: ProgramExecution) => readDate(visibleIn)?.getTime() ?? 0

/** Sorts programmes by group, with the newest first in each. Omits programmes of unknown groups. */
export const groupPrograms = (programs: ProgramExecution[]): GroupedProgram[] =>
  [...ACTIVE, ...POLICIES].flatMap((group) =>
    programs
      .filter((program) => isOfGroup(program, [group]))
      .sort((one, other) => visibleSince(other) - visibleSince(one))
      .map((program, position) => (position === 0 ? { ...program, first: true } : program)),
  )
