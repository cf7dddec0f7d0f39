import { evaluate } from '../expression/evaluate'
import { type Expression, parse } from '../expression/parse'
import { filters } from './filters'

/** A text with expressions in it, such as "Welcome to {{ hub.content.name }}". */
export type TemplateText = string | (string | Expression)[]

export function readTemplate(text: string): TemplateText {
  const [start = '', ...parts] = text.split('{{')
  if (parts.length === 0) return text
  return [
    start,
    ...parts.flatMap((part) => {
      const end = part.indexOf('}}')
      return end < 0 ? `{{${part}` : [readExpression(part.slice(0, end)), part.slice(end + 2)]
    }),
  ]
}

/** Parses an expression. Returns an empty text if the expression has a syntax error. */
function readExpression(text: string): Expression | string {
  try {
    return parse(text, filters)
  } catch {
    return ''
  }
}

/** The maximum number of characters that expressions can add to a text or page: more than anybody reads. */
export const maxValueCharacters = 200_000

/** Fills in the expressions of a text. Values that exceed `charactersLeft` are left out. */
export function fillTemplate(
  template: TemplateText,
  names: object,
  charactersLeft = maxValueCharacters,
): string {
  if (typeof template === 'string') return template
  const fill = (expression: Expression) => {
    const text = charactersLeft > 0 ? toText(evaluate(expression, names)) : ''
    charactersLeft -= text.length
    return charactersLeft < 0 ? '' : text
  }
  return template.map((part) => (typeof part === 'string' ? part : fill(part))).join('')
}

function toText(value: unknown): string {
  if (Array.isArray(value)) return value.map(toText).join(', ')
  return typeof value === 'object' ? '' : String(value ?? '')
}
