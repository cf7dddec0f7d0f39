import { pause } from '../kernel/pause'
import { shortPatience } from './end-of-patience'

/**
 * Waits for data that a screen can do without. Returns undefined if the request fails or takes longer than 5
 * seconds.
 */
export const answerOf = <T>(read: Promise<T>): Promise<T | undefined> =>
  Promise.race([read.catch(() => undefined), pause(shortPatience)])
