/** A step in the tree of a course. */
export interface CourseStep {
  id: number
  parentId?: number | null
  order: number
  type: 'CONTENT' | 'CERTIFICATE' | 'SURVEY' | 'EXAM' | 'MULTIPLE_CHOICE'
  content: { title: string }
  hasRead: boolean
  startsLocked: boolean
  unlocked: boolean
  /** Of a survey: it holds back the steps after it until it is answered. */
  mandatory?: boolean
  answered?: boolean
  /** Marked in the list of steps. */
  lastTaken?: boolean
  /** Where the learner goes on. */
  lastTakenStep?: boolean
  children: CourseStep[]
}

/** The steps with which a step shares its files. */
export interface StepFileGroup {
  steps: { id: number; content?: { title: string } }[]
}
