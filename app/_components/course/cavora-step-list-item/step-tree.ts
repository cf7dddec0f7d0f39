import { toRaw } from 'vue'
import type { CourseStep } from '@/_core/data/records/course-step'

// A tree keeps its shape: nobody has to follow each of the steps that these pass.

/** How many steps there are, with those under them. */
export const sizeOf = (steps: CourseStep[]): number =>
  steps.reduce((sum, step) => sum + 1 + sizeOf(toRaw(step).children), 0)

export const holdsStep = (steps: CourseStep[], id?: number): boolean =>
  steps.some((step) => step.id === id || holdsStep(toRaw(step).children, id))
