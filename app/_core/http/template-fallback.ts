import type { HttpStep } from './request'

/** Does nothing, because all views are part of the build. The step only keeps its place in the chain. */
export const templateFallback: HttpStep = {}
