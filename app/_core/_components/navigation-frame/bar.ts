import type { InjectionKey, useTemplateRef } from 'vue'

type Place = ReturnType<typeof useTemplateRef<HTMLElement>>

/** The elements at both ends of a bar, into which the screens below it teleport their buttons. */
export const barKey: InjectionKey<{ start: Place; end: Place }> = Symbol('the bar of the frame')
