/** A service says either for a field that it does not know. */
const isNothing = (value: unknown) => value === undefined || value === null
const orZero = (value: number) => (isNothing(value) ? 0 : value)

export const unary: Record<string, (value: never) => unknown> = {
  '+': (value) => +orZero(value),
  '-': (value) => -orZero(value),
  '!': (value) => !value,
}

/** As in JavaScript, except that a sum goes on without what is missing. */
export const binary: Record<string, (left: never, right: never) => unknown> = {
  '+': (left, right) => (isNothing(left) ? right : isNothing(right) ? left : left + right),
  '-': (left, right) => orZero(left) - orZero(right),
  '*': (left, right) => left * right,
  '/': (left, right) => left / right,
  '%': (left, right) => left % right,
  '<': (left, right) => left < right,
  '>': (left, right) => left > right,
  '<=': (left, right) => left <= right,
  '>=': (left, right) => left >= right,
  // Without regard to types: "5" is 5.
  '==': (left, right) => left == right,
  '!=': (left, right) => left != right,
  '===': (left, right) => left === right,
  '!==': (left, right) => left !== right,
}
