import type { HttpStep } from './request'

/**
 * A step of the HTTP client that does nothing. It is the place for handling views that fail to load, which
 * can't happen at present: all views are part of the build.
 */
export const templateFallback: HttpStep = {}
