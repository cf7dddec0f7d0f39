import { evaluate } from '../expression/evaluate'
import { type Expression, parse } from '../expression/parse'
import { filters } from './filters'
import { fillTemplate, readTemplate } from './template-text'

type Kind = typeof String | typeof Number | typeof Boolean | typeof Array | typeof Object
/** What a widget declares an input to be: `title?: string` is `String`. With null, it takes anything. */
export type InputType = Kind | null | (Kind | null)[]

/**
 * What a page says by an attribute: a switch, a text, or else a value. In each, `{{ }}` is filled in. What
 * gives no value of the declared kind is the text that it is, for an input that takes one.
 */
export function readInput(written: string, names: object, type: InputType = null): unknown {
  const types = [type].flat()
  const takes = (kind: Kind) => types.includes(kind) || types.includes(null)
  if (takes(Boolean) && !takes(String) && !takes(Object)) return readSwitch(written, names)

  const text = takes(String) ? written : undefined
  if (!written || written.includes('{{')) {
    const filled = fillTemplate(readTemplate(written), names)
    return takes(String) ? filled : takes(Number) ? numberIn(filled) : undefined
  }
  const isText = type === String
  if (isText ? isPlain(written) : text && isName(written)) return text

  const expression = readExpression(written)
  const value = expression && evaluate(expression, names)
  const isPath = expression && leadsIntoNames(expression, names)
  if (isText && isPath) return fillTemplate([expression], names) || undefined
  if (value !== undefined && value !== null && takes(kindOf(value))) return value
  // Some services have texts for ids.
  if (typeof value === 'string' && takes(Number)) return numberIn(value)
  return isPath ? undefined : text
}

/**
 * As in HTML, an attribute without a value switches something on. One that names nothing leaves the
 * switch as it is.
 */
export function readSwitch(written: string, names: object): boolean | undefined {
  if (!written) return true
  const value = written.includes('{{')
    ? fillTemplate(readTemplate(written), names)
    : evaluate(readExpression(written) ?? nothing, names)
  if (value === undefined || value === null) return undefined
  return Boolean(value) && value !== 'false' && value !== '0'
}

/** "News / Events" is no division: an expression for a text quotes one, or follows a path. */
const isPlain = (text: string) => !/['".]/.test(text)

/** "first-aid" is no subtraction, and neither is the id of a video. */
const isName = (text: string) => /^\w+(-\w+)+$/.test(text) && /[a-z]/i.test(text)

const nothing: Expression = { kind: 'value', value: undefined }

function readExpression(text: string): Expression | undefined {
  try {
    return parse(text, filters)
  } catch {
    return undefined
  }
}

/** Such as "hub.content.title", also where the hub has none. "app.pages" is the name of a screen. */
function leadsIntoNames(expression: Expression, names: object): boolean {
  if (expression.kind === 'member') return leadsIntoNames(expression.object, names)
  return expression.kind === 'name' && expression.name !== 'app' && expression.name in names
}

function kindOf(value: unknown): Kind {
  if (typeof value === 'object') return Array.isArray(value) ? Array : Object
  return [String, Number].find(({ name }) => typeof value === name.toLowerCase()) ?? Boolean
}

/** An id that is no number stays as it is. */
const numberIn = (text: string) =>
  String(Number(text)) === text ? Number(text) : text || undefined
