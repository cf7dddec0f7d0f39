import type { Optional } from '../../kernel/optional'

/** A step in the tree of a course. */
export type CourseStep = {
  id: number
  type: 'CONTENT' | 'CERTIFICATE' | 'SURVEY' | 'EXAM' | 'MULTIPLE_CHOICE'
  /** Added when the list becomes a tree. */
  children: CourseStep[]
} & Optional<{
  parentId: number
  order: number
  content: Optional<{ title: string }>
  hasRead: boolean
  startsLocked: boolean
  unlocked: boolean
  /** For surveys only: the steps after it are blocked until it is answered. */
  mandatory: boolean
  answered: boolean
  /** The last step that the learner opened. The list of steps marks it. */
  lastTaken: boolean
  /** The step at which the learner continues the course. */
  lastTakenStep: boolean
}>

/** The short form of a step in other records. */
export type StepSummary = Pick<CourseStep, 'id' | 'content'>

/** The steps with which a step shares its files. */
export type StepFileGroup = Optional<{
  steps: StepSummary[]
}>
