import type { InjectionKey, useTemplateRef } from 'vue'

type Place = ReturnType<typeof useTemplateRef<HTMLElement>>

/** The two sides of a bar, into which the screens under it put their buttons. */
export const barKey: InjectionKey<{ start: Place; end: Place }> = Symbol('the bar of the frame')
