import type { InjectionKey } from 'vue'

/**
 * Injects the function that saves the answer to the current question and moves on to the next. The screen
 * that runs a programme provides it.
 */
export const submitKey: InjectionKey<(value?: unknown) => Promise<void>> = Symbol('submit')
