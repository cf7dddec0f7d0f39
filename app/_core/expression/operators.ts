/** Whether a value is missing. Services either leave out an unknown field or send it as null. */
const isMissing = (value: unknown) => value === undefined || value === null
const orZero = (value: number) => (isMissing(value) ? 0 : value)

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
const nullToUndefined = (value: never) =>
  [value].flat().some(isMissing) ? (undefined as never) : value

/**
 * The operators with two operands that expressions can use. They work as in JavaScript, except that "+" and
 * "-" ignore missing values: "missing + 5" is 5.
 */
export const binary: Record<string, (left: never, right: never) => unknown> = {
  '+': (left, right) => (isMissing(left) ? right : isMissing(right) ? left : left + right),
  // The difference between two dates is NaN if one of them is missing.
  '-': (left, right) =>
    [left, right].some(isDate)
      ? nullToUndefined(left) - nullToUndefined(right)
      : orZero(left) - orZero(right),
  '*': (left, right) => nullToUndefined(left) * nullToUndefined(right),
  '/': (left, right) => nullToUndefined(left) / nullToUndefined(right),
  '%': (left, right) => nullToUndefined(left) % nullToUndefined(right),
  '<': (left, right) => nullToUndefined(left) < nullToUndefined(right),
  '>': (left, right) => nullToUndefined(left) > nullToUndefined(right),
  '<=': (left, right) => nullToUndefined(left) <= nullToUndefined(right),
  '>=': (left, right) => nullToUndefined(left) >= nullToUndefined(right),
  // Compares without regard to types, as in JavaScript: "5" equals 5.
  '==': (left, right) => left == right,
  '!=': (left, right) => left != right,
  '===': (left, right) => left === right,
  '!==': (left, right) => left !== right,
}
