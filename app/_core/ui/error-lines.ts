import { isRecord } from '../kernel/fields'

/**
 * Returns the error messages in the response to a failed request, as lines of HTML. Accepts the body
 * or the whole response.
 */
export function errorLines(body: unknown): string {
  if (!isRecord(body)) return ''
  if ('response' in body && 'errors' in body) return join(body.errors)
  if ('error' in body && 'error_description' in body) return join(body.error)
  if ('response' in body) return join(body.response)
  return 'data' in body ? errorLines(body.data) : ''
}

const join = (lines: unknown) =>
  [lines]
    .flat()
    .filter((line) => typeof line !== 'object')
    .join('<br>')
