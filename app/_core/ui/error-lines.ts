/** What the body of a failed request says, as lines of markup. Takes the whole answer as well. */
export function errorLines(body: unknown): string {
  if (typeof body !== 'object' || body === null) return ''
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
