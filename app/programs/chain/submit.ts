import type { InjectionKey } from 'vue'

/** Saves the answer to the current question and moves on. Provided by the run screen. */
export const submitKey: InjectionKey<(value?: unknown) => Promise<void>> = Symbol('submit')
