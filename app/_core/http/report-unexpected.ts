import { reportFault } from '../reports/report-fault'
import { HttpFailure } from './request'

/** The messages of Chromium and Safari for a file that cannot be loaded, for example while offline. */
const missingFile = /^(Failed to fetch|Load failed|Importing a module|Unable to preload)/

/** Whether an error is one in the code. Failed requests, aborted tasks and missing files are not. */
const isUnexpected = (failure: unknown): failure is Error =>
  failure instanceof Error &&
  !(failure instanceof HttpFailure) &&
  failure.name !== 'AbortError' &&
  !missingFile.test(failure.message)

/** The reported errors, each with the line of code that has caused it. */
const reported = new Set<string>()

/**
 * Reports an error in the code, which nobody would notice where failures are ignored or shown as failed requests.
 * Returns undefined after every failure: `const hooks = await HubsHooks.query(keys).catch(reportUnexpected)`.
 */
export function reportUnexpected(failure: unknown): undefined {
  if (!isUnexpected(failure)) return
  // Report each error only once, because some requests are repeated until they succeed.
  const key = [failure, ...(failure.stack ?? '').split('\n', 2)].join()
  if (reported.has(key)) return
  reported.add(key)
  reportFault(failure, 'data')
}
