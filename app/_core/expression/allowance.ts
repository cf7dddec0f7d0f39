/** What one evaluation may handle, in characters. An item of a list counts for many. */
const limit = 250_000
const perItem = 50

/**
 * Counts the work of an evaluation, and throws when it is too much. There are no loops, but a list
 * or a text that is doubled forty times is as good as endless.
 */
export function createAllowance() {
  let left = limit
  /** The records that the evaluation has made itself. */
  const made = new WeakSet<object>()

  function spend(amount: number) {
    left -= amount
    if (left < 0) throw new RangeError('An expression asks for too much')
  }

  /** As much as it is when written out: a list that stands twice in another counts twice. */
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

  /** Before a method runs: `join` and the searches take their input once for each item or letter. */
  function countMethod(subject: unknown, [input]: unknown[]) {
    const { length = 0 } = count(subject) as { length?: number }
    const size = typeof input === 'string' || Array.isArray(input) ? String(input).length : 0
    // They are quick at it.
    spend((length * size) / 10)
  }

  return { count, countRecord, countMethod }
}

export type Allowance = ReturnType<typeof createAllowance>
