/** The limit for one evaluation, in characters. Each item of a list counts as `perItem` characters. */
const limit = 250_000
const perItem = 50

/**
 * Counts the work of an evaluation, and throws above the limit. Expressions have no loops, but one that
 * doubles a list or a text forty times would freeze the app.
 */
export function createAllowance() {
  let left = limit
  /** The records that the expression has created. Records of the app are not counted. */
  const made = new WeakSet<object>()

  function spend(amount: number) {
    left -= amount
    if (left < 0) throw new RangeError('An expression asks for too much')
  }

  /** Counts a value by its size when written out: a list that occurs twice in another counts twice. */
  function count<Value>(value: Value): Value {
    if (typeof value === 'string') spend(value.length)
    else if (Array.isArray(value)) {
      spend(value.length * perItem)
      value.forEach(count)
    } else if (made.has(value as object)) count(Object.values(value as object))
    return value
  }

  function countRecord(record: object) {
    made.add(record)
    return count(record)
  }

  /**
   * Counts a method call before it runs. `join` and searches process their argument once per item or
   * character.
   */
  function countMethod(subject: unknown, [input]: unknown[]) {
    const { length = 0 } = count(subject) as { length?: number }
    const size = typeof input === 'string' || Array.isArray(input) ? String(input).length : 0
    // These methods are fast, so they count for a tenth.
    spend((length * size) / 10)
  }

  return { count, countRecord, countMethod }
}

export type Allowance = ReturnType<typeof createAllowance>
