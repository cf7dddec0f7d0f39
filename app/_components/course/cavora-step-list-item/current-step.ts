import type { InjectionKey } from 'vue'

/**
 * Provides the id of the open step to all rows of a list of steps. It is a function and not a prop, so that
 * only two of hundreds of rows are rendered again when another step opens.
 */
export const currentStepKey: InjectionKey<() => number | undefined> = Symbol('the open step')
