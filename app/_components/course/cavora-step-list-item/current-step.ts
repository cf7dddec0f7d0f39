import type { InjectionKey } from 'vue'

/**
 * The id of the open step, for all the steps of a list. They ask for it instead of being given it: when
 * another one opens, two of hundreds change.
 */
export const currentStepKey: InjectionKey<() => number | undefined> = Symbol('the open step')
