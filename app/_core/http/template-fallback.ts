import type { HttpStep } from './request'

/**
 * A step of the HTTP client that does nothing. It is the place for handling views that fail to load, but the
 * app's views are files of the build, which this client does not load.
 */
export const templateFallback: HttpStep = {}
