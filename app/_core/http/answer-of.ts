import { pause } from '../kernel/pause'

/** In milliseconds. */
const patience = 5000

/** What a service answers that the user can do without; nothing when it fails or keeps silent. */
export const answerOf = <T>(read: Promise<T>): Promise<T | undefined> =>
  Promise.race([read.catch(() => undefined), pause(patience)])
