import { tokenize } from './tokens'

export type Expression =
  | { kind: 'value'; value: unknown }
  | { kind: 'name'; name: string }
  | { kind: 'list'; items: Expression[] }
  | { kind: 'record'; fields: [name: string, value: Expression][] }
  | { kind: 'member'; object: Expression; key: Expression }
  | { kind: 'call'; callee: Expression; inputs: Expression[] }
  | { kind: 'filter'; filter: Filter; inputs: Expression[] }
  | { kind: 'unary'; operator: string; operand: Expression }
  | { kind: 'binary'; operator: string; left: Expression; right: Expression }
  | { kind: 'choice'; test: Expression; yes: Expression; no: Expression }
  | { kind: 'assignment'; name: string; value: Expression }
  | { kind: 'statements'; statements: Expression[] }

/**
 * A filter receives the value before the "|" and the arguments after its name: "colour | shadeBlendConvert:
 * 0.25".
 */
export type Filter = (value: unknown, ...inputs: unknown[]) => unknown

const constants = new Map<string, unknown>([
  ['true', true],
  ['false', false],
  ['null', null],
  ['undefined', undefined],
])

/** The operators by precedence, lowest first. */
const binaryOperators = [
  ['||'],
  ['&&'],
  ['==', '!=', '===', '!=='],
  ['<', '>', '<=', '>='],
  ['+', '-'],
  ['*', '/', '%'],
]
const precedences = new Map(
  binaryOperators.flatMap((operators, precedence) =>
    operators.map((operator) => [operator, precedence]),
  ),
)

/** Parses an expression, such as "round(weight / 2, 1) > 40 ? 'a' : 'b'". Throws if it is invalid. */
export function parse(text: string, filters: Record<string, Filter> = {}): Expression {
  const tokens = tokenize(text)
  let position = 0

  const isNext = (sign: string) =>
    tokens[position]?.kind === 'sign' && tokens[position]!.value === sign
  const skipIfNext = (sign: string) => isNext(sign) && Boolean(++position)

  function expect(sign: string) {
    if (!skipIfNext(sign)) throw new SyntaxError(`No "${sign}" where it should be in: ${text}`)
  }

  function parseStatements(): Expression {
    const statements: Expression[] = []
    while (position < tokens.length) {
      if (skipIfNext(';')) continue
      statements.push(parseFilters())
      if (position < tokens.length) expect(';')
    }
    return statements.length === 1 ? statements[0]! : { kind: 'statements', statements }
  }

  function parseFilters(): Expression {
    let value = parseAssignment()
    while (skipIfNext('|')) {
      const name = String(tokens[position++]?.value)
      if (!Object.hasOwn(filters, name)) throw new SyntaxError(`No such filter in: ${text}`)
      const inputs = [value]
      while (skipIfNext(':')) inputs.push(parseAssignment())
      value = { kind: 'filter', filter: filters[name]!, inputs }
    }
    return value
  }

  function parseAssignment(): Expression {
    const target = parseChoice()
    if (!isNext('=') || target.kind !== 'name') return target
    position++
    return { kind: 'assignment', name: target.name, value: parseAssignment() }
  }

  function parseChoice(): Expression {
    const test = parseBinary(0)
    if (!skipIfNext('?')) return test
    const yes = parseAssignment()
    expect(':')
    return { kind: 'choice', test, yes, no: parseAssignment() }
  }

  function parseBinary(minPrecedence: number): Expression {
    let left = parseUnary()
    for (;;) {
      const token = tokens[position]
      const precedence = token?.kind === 'sign' ? precedences.get(token.value) : undefined
      if (precedence === undefined || precedence < minPrecedence) return left
      position++
      const operator = token!.value as string
      left = { kind: 'binary', operator, left, right: parseBinary(precedence + 1) }
    }
  }

  function parseUnary(): Expression {
    const operator = ['-', '+', '!'].find(skipIfNext)
    return operator ? { kind: 'unary', operator, operand: parseUnary() } : parseMembers()
  }

  function parseMembers(): Expression {
    let object = parsePrimary()
    for (;;) {
      if (skipIfNext('.')) {
        const token = tokens[position++]
        if (token?.kind !== 'name') throw new SyntaxError(`No name behind "." in: ${text}`)
        object = { kind: 'member', object, key: { kind: 'value', value: token.value } }
      } else if (skipIfNext('[')) {
        object = { kind: 'member', object, key: parseAssignment() }
        expect(']')
      } else if (skipIfNext('(')) {
        object = { kind: 'call', callee: object, inputs: parseItems(')', parseAssignment) }
      } else return object
    }
  }

  function parsePrimary(): Expression {
    if (skipIfNext('(')) {
      const inner = parseFilters()
      expect(')')
      return inner
    }
    if (skipIfNext('[')) return { kind: 'list', items: parseItems(']', parseAssignment) }
    if (skipIfNext('{')) return { kind: 'record', fields: parseItems('}', parseField) }

    const token = tokens[position++]
    if (!token || token.kind === 'sign') throw new SyntaxError(`Something is missing in: ${text}`)
    if (token.kind !== 'name') return { kind: 'value', value: token.value }
    if (constants.has(token.value)) return { kind: 'value', value: constants.get(token.value) }
    return { kind: 'name', name: token.value }
  }

  function parseField(): [string, Expression] {
    const token = tokens[position++]
    const name = String(token?.value)
    // Vue marks its own objects with fields like `__v_skip`. A page must not be able to create such an
    // object.
    if (token?.kind === 'sign' || name.startsWith('__'))
      throw new SyntaxError(`No name in: ${text}`)
    expect(':')
    return [name, parseAssignment()]
  }

  function parseItems<Item>(end: string, parseItem: () => Item): Item[] {
    const items: Item[] = []
    while (!skipIfNext(end)) {
      if (items.length > 0) expect(',')
      items.push(parseItem())
    }
    return items
  }

  return parseStatements()
}
