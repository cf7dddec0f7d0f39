/** Whether a value is missing. Services either leave out an unknown field or send it as null. */
const isNothing = (value: unknown) => value === undefined || value === null
const orZero = (value: number) => (isNothing(value) ? 0 : value)

export const unary: Record<string, (value: never) => unknown> = {
  '+': (value) => +orZero(value),
  '-': (value) => -orZero(value),
  '!': (value) => !value,
}

const isDate = (value: unknown) => value instanceof Date

/**
 * Returns undefined if a value is null, or a list that contains null. JavaScript would use null as the number
 * 0, but calculations with undefined result in NaN.
 */
const known = (value: never) => ([value].flat().some(isNothing) ? (undefined as never) : value)

/**
 * The operators with two operands that expressions can use. They work as in JavaScript, except that "+" and
 * "-" ignore missing values: "missing + 5" is 5.
 */
export const binary: Record<string, (left: never, right: never) => unknown> = {
  '+': (left, right) => (isNothing(left) ? right : isNothing(right) ? left : left + right),
  // The difference between two dates is NaN if one of them is missing.
  '-': (left, right) =>
    [left, right].some(isDate) ? known(left) - known(right) : orZero(left) - orZero(right),
  '*': (left, right) => known(left) * known(right),
  '/': (left, right) => known(left) / known(right),
  '%': (left, right) => known(left) % known(right),
  '<': (left, right) => known(left) < known(right),
  '>': (left, right) => known(left) > known(right),
  '<=': (left, right) => known(left) <= known(right),
  '>=': (left, right) => known(left) >= known(right),
  // Compares without regard to types, as in JavaScript: "5" equals 5.
  '==': (left, right) => left == right,
  '!=': (left, right) => left != right,
  '===': (left, right) => left === right,
  '!==': (left, right) => left !== right,
}
