import type { HttpStep } from './request'

/**
 * A step of the HTTP client that does nothing. It is the place for handling views that fail to load, but no
 * view is loaded through this client.
 */
export const templateFallback: HttpStep = {}
