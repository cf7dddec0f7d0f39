/** How an author writes of values: "{score}", "{history.score.last}", "{{ {score} / 2 }}". */

const variable = /\{[^}]+\}/g
/** A third brace at either end belongs to a variable within. */
const expression = /(\{\{.+?\}?\}\})/g

export const getSentenceVariables = (text: string) => text.match(variable) ?? undefined

export const getSentenceExpressions = (text: string) => text.match(expression) ?? undefined

/** The expressions of a shown text and the variables between them, in their order. */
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
 * Puts each value in the place of its placeholder, from left to right. What has been put in is not
 * looked at again: an answer may hold braces of its own.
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

    // Older programmes write "print({score})".
    if (before.endsWith('print(') && rest.startsWith(')')) {
      done += before.slice(0, -'print('.length) + String(value)
      rest = rest.slice(1)
    } else done += before + (Array.isArray(value) ? JSON.stringify(value) : String(value))
  }
  return done + rest
}
