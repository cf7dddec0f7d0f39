import type { CourseStep } from '@/_core/data/records/course-step'
import { scope } from '@/_core/kernel/scope'

const icons: Record<string, string | undefined> = {
  CONTENT: 'fa-file-text-o',
  SURVEY: 'fa-pencil-square-o',
  EXAM: 'fa-check-square-o',
  MULTIPLE_CHOICE: 'fa-check-square-o',
  CERTIFICATE: 'fa-certificate',
}

export const stepIcon = ({ type }: Pick<CourseStep, 'type'>) => icons[type] ?? 'fa-file-o'

export const isLocked = ({ startsLocked, unlocked }: CourseStep) => startsLocked && !unlocked

/** Whether the user cannot open the step. Administrators can open locked steps, too. */
export const isLockedForUser = (step: CourseStep) => isLocked(step) && !scope.isAdministrator

/**
 * The icon for a learner's progress in a step. `text` is the translation key of its description for screen
 * readers.
 */
interface ProgressIcon {
  icon: string
  text?: string
}

const progressIcons = {
  survey: { icon: 'fa-exclamation-circle', text: 'SURVEY_MANDATORY' },
  locked: { icon: 'fa-lock', text: 'STEP_LOCKED' },
  lastTaken: { icon: 'fa-dot-circle-o' },
  read: { icon: 'fa-circle', text: 'STEP_COMPLETED' },
  open: { icon: 'fa-circle-o' },
} satisfies Record<string, ProgressIcon>

/**
 * Returns the icon for a step. If several apply, returns the most important one: above all, the icon of a
 * mandatory survey that the learner has not answered.
 */
export function progressIconOf(step: CourseStep): ProgressIcon {
  if (step.type === 'SURVEY' && step.mandatory && !step.answered) return progressIcons.survey
  if (isLocked(step)) return progressIcons.locked
  if (step.lastTaken) return progressIcons.lastTaken
  return step.hasRead ? progressIcons.read : progressIcons.open
}
