import { pause } from '../kernel/pause'
import { shortPatience } from './end-of-patience'

/** What a service answers that the user can do without; nothing when it fails or keeps silent. */
export const answerOf = <T>(read: Promise<T>): Promise<T | undefined> =>
  Promise.race([read.catch(() => undefined), pause(shortPatience)])
