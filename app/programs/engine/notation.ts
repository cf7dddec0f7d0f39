/** The notation for values in an author's texts: "{score}", "{history.score.last}", "{{ {score} / 2 }}". */

const variable = /\{[^}]+\}/g
/** Matches up to three braces at each end: the third belongs to a variable, as in "{{{score}}}". */
const expression = /(\{\{.+?\}?\}\})/g

export const getSentenceVariables = (text: string) => text.match(variable) ?? undefined

export const getSentenceExpressions = (text: string) => text.match(expression) ?? undefined

/** Returns the expressions in a text and the variables outside of them, in order. */
export const getPlaceholders = (text: string) =>
  text
    .split(expression)
    .flatMap((part, position) =>
      position % 2
        ? [{ written: part, isExpression: true }]
        : (getSentenceVariables(part) ?? []).map((written) => ({ written, isExpression: false })),
    )

const history = /^history\.\w+\.(\d+|last|first)$/i
const reference = /^reference\.(\w+)\.\w+\.(\d+|last|first)$/i
const ending = /(\w+)\.(\d+|last|first)$/i

export const isHistoryVariable = (name: string) => history.test(name)
export const isReferenceVariable = (name: string) => reference.test(name)
export const extractVariableName = (name: string) => ending.exec(name)?.[1]
export const extractVariableIndex = (name: string) => ending.exec(name)?.[2]
export const extractVariableReference = (name: string) => reference.exec(name)?.[1]

/**
 * Replaces each placeholder with its value, from left to right. Inserted values are not searched for
 * placeholders, since an answer may contain braces.
 */
export function replaceValuesSentence(text: string, placeholders: string[], values: unknown[]) {
  let done = ''
  let rest = text
  for (const [position, placeholder] of placeholders.entries()) {
    const start = rest.indexOf(placeholder)
    if (start < 0) continue
    const value = values[position]
    const before = rest.slice(0, start)
    rest = rest.slice(start + placeholder.length)

    // Older programmes write "print({score})" instead of "{score}". Replace the whole call with the value.
    if (before.endsWith('print(') && rest.startsWith(')')) {
      done += before.slice(0, -'print('.length) + String(value)
      rest = rest.slice(1)
    } else done += before + (Array.isArray(value) ? JSON.stringify(value) : String(value))
  }
  return done + rest
}
