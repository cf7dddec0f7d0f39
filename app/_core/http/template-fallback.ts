import type { HttpStep } from './request'

/** Views are part of the build, so nothing is left to fall back on; the step keeps its place. */
export const templateFallback: HttpStep = {}
