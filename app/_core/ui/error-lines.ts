import { isRecord } from '../kernel/fields'

/** What the body of a failed request says, as lines of markup. Takes the whole answer as well. */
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
