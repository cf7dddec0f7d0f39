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
  /** Of a survey: it holds back the steps after it until it is answered. */
  mandatory: boolean
  answered: boolean
  /** Marked in the list of steps. */
  lastTaken: boolean
  /** Where the learner goes on. */
  lastTakenStep: boolean
}>

/** A step in short, as part of other records. */
export type StepSummary = Pick<CourseStep, 'id' | 'content'>

/** The steps with which a step shares its files. */
export type StepFileGroup = Optional<{
  steps: StepSummary[]
}>
