import { beforeEach, expect, it, vi } from 'vitest'
import { ErrorReports } from '../reports/error-reports'
import { reportUnexpected } from './report-unexpected'
import { HttpFailure, type Request } from './request'

const notify = vi.fn()
beforeEach(() => {
  notify.mockClear()
  ErrorReports.replace({ notify })
})

it.each<[string, unknown]>([
  ['a failed request', new HttpFailure('Status 503', {} as Request, 503)],
  ['an aborted task', AbortSignal.abort().reason],
  ['a record that does not exist', { status: 404 }],
  [
    'a file of the app that cannot be loaded while offline',
    new TypeError('Failed to fetch dynamically imported module: /assets/a.js'),
  ],
])('does not report %s', (_, failure) => {
  reportUnexpected(failure)
  expect(notify).not.toHaveBeenCalled()
})

it('reports an error in the code once, even if a repeated request causes it again', () => {
  const records = undefined as unknown as object[]
  for (let attempt = 0; attempt < 2; attempt++) {
    try {
      records.sort()
    } catch (error) {
      reportUnexpected(error)
    }
  }
  expect(notify).toHaveBeenCalledOnce()
})
