import type { CourseStep } from '@/_core/data/records/course-step'

export interface StepListModel {
  currentStep?: { id: number }
  hideDefault?: boolean
  onStepClick(step: CourseStep, event: Event): void
}
