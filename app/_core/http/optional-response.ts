import { pause } from '../kernel/pause'
import { reportUnexpected } from './report-unexpected'
import { shortTimeout } from './timeout'

/**
 * Returns data that the user can do without, or undefined if the request fails or takes longer than 5
 * seconds.
 */
export const optionalResponse = <T>(read: Promise<T>): Promise<T | undefined> =>
  Promise.race([read.catch(reportUnexpected), pause(shortTimeout)])
