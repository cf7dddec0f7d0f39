import type { CourseStep } from '@/_core/data/records/course-step'
import { scope } from '@/_core/kernel/scope'

const icons: Record<string, string | undefined> = {
  CONTENT: 'fa-file-text-o',
  SURVEY: 'fa-pencil-square-o',
  EXAM: 'fa-check-square-o',
  MULTIPLE_CHOICE: 'fa-check-square-o',
  CERTIFICATE: 'fa-certificate',
}

/** What kind of step it is, at a glance. */
export const stepIcon = ({ type }: Pick<CourseStep, 'type'>) => icons[type] ?? 'fa-file-o'

export const isLocked = ({ startsLocked, unlocked }: CourseStep) => startsLocked && !unlocked

/** Who runs the hub can open all steps. */
export const isClosed = (step: CourseStep) => isLocked(step) && !scope.isAdministrator

/** How a learner stands with a step. Its text, a translation key, is for those who cannot see it. */
interface Mark {
  icon: string
  text?: string
}

const marks = {
  survey: { icon: 'fa-exclamation-circle', text: 'SURVEY_MANDATORY' },
  locked: { icon: 'fa-lock', text: 'STEP_LOCKED' },
  lastTaken: { icon: 'fa-dot-circle-o' },
  read: { icon: 'fa-circle', text: 'STEP_COMPLETED' },
  open: { icon: 'fa-circle-o' },
} satisfies Record<string, Mark>

/** One mark, the one that asks most of the learner. */
export function markOf(step: CourseStep): Mark {
  if (step.type === 'SURVEY' && step.mandatory && !step.answered) return marks.survey
  if (isLocked(step)) return marks.locked
  if (step.lastTaken) return marks.lastTaken
  return step.hasRead ? marks.read : marks.open
}
