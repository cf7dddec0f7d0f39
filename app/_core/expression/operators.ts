/** A service says either for a field that it does not know. */
const isNothing = (value: unknown) => value === undefined || value === null
const orZero = (value: number) => (isNothing(value) ? 0 : value)

export const unary: Record<string, (value: never) => unknown> = {
  '+': (value) => +orZero(value),
  '-': (value) => -orZero(value),
  '!': (value) => !value,
}

const isDate = (value: unknown) => value instanceof Date

/** JavaScript takes null for 0, also where it stands in a list. */
const known = (value: never) => ([value].flat().some(isNothing) ? (undefined as never) : value)

/** As in JavaScript, except that a sum goes on without what is missing. */
export const binary: Record<string, (left: never, right: never) => unknown> = {
  '+': (left, right) => (isNothing(left) ? right : isNothing(right) ? left : left + right),
  // No time lies between two dates of which one is missing.
  '-': (left, right) =>
    [left, right].some(isDate) ? known(left) - known(right) : orZero(left) - orZero(right),
  '*': (left, right) => known(left) * known(right),
  '/': (left, right) => known(left) / known(right),
  '%': (left, right) => known(left) % known(right),
  '<': (left, right) => known(left) < known(right),
  '>': (left, right) => known(left) > known(right),
  '<=': (left, right) => known(left) <= known(right),
  '>=': (left, right) => known(left) >= known(right),
  // Without regard to types: "5" is 5.
  '==': (left, right) => left == right,
  '!=': (left, right) => left != right,
  '===': (left, right) => left === right,
  '!==': (left, right) => left !== right,
}
