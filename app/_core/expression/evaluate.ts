import { isProxy, reactive } from 'vue'
import type { Fields } from '../kernel/fields'
import { type Allowance, createAllowance } from './allowance'
import { functions, methods } from './functions'
import { binary, unary } from './operators'
import type { Expression } from './parse'

/**
 * Returns the value of an expression, or undefined if it fails. Expressions can only read data: the given
 * `names`, the own fields of records and lists, and the results of `functions` and `methods`. Assignments go
 * into `assigned` and never change `names`.
 */
export function evaluate(
  expression: Expression,
  names: object = {},
  assigned = new Map<string, unknown>(),
): unknown {
  try {
    return valueOf(expression, { names, assigned, allowance: createAllowance() })
  } catch {
    // The evaluation fails, for example, if an expression uses a record as a text, is nested too deeply, or
    // exceeds the limit for its work.
    return undefined
  }
}

interface Context {
  names: object
  assigned: Map<string, unknown>
  allowance: Allowance
}

function valueOf(expression: Expression, context: Context): unknown {
  const get = (part: Expression) => valueOf(part, context)
  // Operators and function calls count towards the limit for an expression's work. Just reading a variable
  // doesn't.
  const { count } = context.allowance

  switch (expression.kind) {
    case 'value':
      return expression.value
    case 'name': {
      const { assigned, names } = context
      return assigned.has(expression.name)
        ? assigned.get(expression.name)
        : readField(names, expression.name)
    }
    case 'list':
      return count(expression.items.map(get))
    case 'record': {
      const fields = expression.fields.map(([name, value]) => [name, get(value)])
      return context.allowance.countRecord(Object.fromEntries(fields))
    }
    case 'member':
      return readField(get(expression.object), count(get(expression.key)))
    case 'call':
      return count(call(expression.callee, count(expression.inputs.map(get)), context))
    case 'filter': {
      const [value, ...inputs] = count(expression.inputs.map(get))
      return count(expression.filter(value, ...inputs))
    }
    case 'unary':
      return unary[expression.operator]!(count(get(expression.operand)) as never)
    case 'binary': {
      const left = get(expression.left)
      if (expression.operator === '&&') return left && get(expression.right)
      if (expression.operator === '||') return left || get(expression.right)
      return binary[expression.operator]!(
        count(left) as never,
        count(get(expression.right)) as never,
      )
    }
    case 'choice':
      return get(get(expression.test) ? expression.yes : expression.no)
    case 'assignment': {
      const value = get(expression.value)
      context.assigned.set(expression.name, value)
      return value
    }
    case 'statements':
      return expression.statements.map(get).at(-1)
  }
}

/**
 * Reads an own field of a value. Returns undefined for functions and for inherited fields like `constructor`.
 */
function readField(holder: unknown, key: unknown): unknown {
  if (holder === undefined || holder === null) return undefined
  const isText = typeof holder === 'string'
  const data = isText ? Object(holder) : reactive(Object(holder))
  // Let expressions read plain data only. Vue makes plain data reactive, but not elements, sockets or objects
  // that are marked with `markRaw`, such as video players.
  if (!isText && !isProxy(data)) return undefined

  const value = (data as Fields)[key as string]
  return Object.hasOwn(data, key as string) && typeof value !== 'function' ? value : undefined
}

function call(callee: Expression, inputs: unknown[], context: Context) {
  if (callee.kind === 'name') {
    if (!Object.hasOwn(functions, callee.name)) return undefined
    return functions[callee.name]!(...(inputs as never[]))
  }
  if (callee.kind !== 'member') return undefined

  const subject = valueOf(callee.object, context)
  const name = context.allowance.count(valueOf(callee.key, context)) as string
  const type = typeOf(subject)
  // Pages may write `vm.canRegister()` for a value that is a plain field in this app, not a function. Return
  // the value of that field.
  if (!type) return readField(subject, name)
  if (!methods.get(type)?.test(name)) return undefined
  context.allowance.countMethod(subject, inputs)
  return (subject as Record<string, (...inputs: unknown[]) => unknown>)[name]!(...inputs)
}

function typeOf(value: unknown) {
  if (typeof value === 'string') return String
  if (typeof value === 'number') return Number
  return [Array, Date].find((type) => value instanceof type)
}
