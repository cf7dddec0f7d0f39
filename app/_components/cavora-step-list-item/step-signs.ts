import type { CourseStep } from '@/_core/data/records/course-step'

/** What kind of step it is, at a glance. */
export const stepIcons: Record<CourseStep['type'], string> = {
  CONTENT: 'fa-file-text-o',
  SURVEY: 'fa-pencil-square-o',
  EXAM: 'fa-check-square-o',
  MULTIPLE_CHOICE: 'fa-check-square-o',
  CERTIFICATE: 'fa-certificate',
}

export const isLocked = ({ startsLocked, unlocked }: CourseStep) => startsLocked && !unlocked
