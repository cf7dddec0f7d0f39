import { pause } from '../kernel/pause'
import { shortPatience } from './end-of-patience'

/**
 * Returns data that the user can do without, or undefined if the request fails or takes longer than 5
 * seconds.
 */
export const answerOf = <T>(read: Promise<T>): Promise<T | undefined> =>
  Promise.race([read.catch(() => undefined), pause(shortPatience)])
