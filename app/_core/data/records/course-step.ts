import type { Optional } from '../../kernel/optional'

/** A step of a course, such as a text, a survey or an exam. Steps can contain other steps. */
export type CourseStep = {
  id: number
  type: 'CONTENT' | 'CERTIFICATE' | 'SURVEY' | 'EXAM' | 'MULTIPLE_CHOICE'
  /**
   * The steps below this one. The service doesn't send this field: the app fills it when it turns the flat
   * list of steps into a tree.
   */
  children: CourseStep[]
} & Optional<{
  parentId: number
  order: number
  content: Optional<{ title: string }>
  hasRead: boolean
  startsLocked: boolean
  unlocked: boolean
  /**
   * Whether learners must answer this survey before they can open the steps after it. Other steps don't have
   * this field.
   */
  mandatory: boolean
  answered: boolean
  /** Whether this is the step that the learner opened last. The list of steps highlights it. */
  lastTaken: boolean
  /** Whether the learner continues the course at this step when they open it again. */
  lastTakenStep: boolean
}>

/** The id and title of a step, as contained in other records such as certificates. */
export type StepSummary = Pick<CourseStep, 'id' | 'content'>

/** The course steps that share the files of a certain step. */
export type StepFileGroup = Optional<{
  steps: StepSummary[]
}>
