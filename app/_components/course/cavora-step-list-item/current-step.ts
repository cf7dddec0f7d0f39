import type { InjectionKey } from 'vue'

/**
 * Provides the id of the open step to all rows of a list. Because it is a function and not a prop, only two
 * of hundreds of rows are rendered again when another step opens.
 */
export const currentStepKey: InjectionKey<() => number | undefined> = Symbol('the open step')
