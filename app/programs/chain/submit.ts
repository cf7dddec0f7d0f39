import type { InjectionKey } from 'vue'

/** Saves the answer to the chain on screen and moves on. The run screen provides it. */
export const submitKey: InjectionKey<(value?: unknown) => Promise<void>> = Symbol('submit')
