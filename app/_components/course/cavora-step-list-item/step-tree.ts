import { toRaw } from 'vue'
import type { CourseStep } from '@/_core/data/records/course-step'

// `toRaw` turns off Vue's reactivity, which is slow for hundreds of steps. Reactivity is not needed, because
// the structure of the tree of steps never changes.

/** Returns the number of steps, including their children at every depth. */
export const countSteps = (steps: CourseStep[]): number =>
  steps.reduce((sum, step) => sum + 1 + countSteps(toRaw(step).children), 0)

export const containsStep = (steps: CourseStep[], id?: number): boolean =>
  steps.some((step) => step.id === id || containsStep(toRaw(step).children, id))
