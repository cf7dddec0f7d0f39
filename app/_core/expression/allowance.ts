/**
 * The maximum amount of data that the evaluation of one expression may process, in characters. Each item of a
 * list counts as `sizePerItem` characters.
 */
const limit = 250_000
const sizePerItem = 50

/**
 * Limits the work that an expression in a page can cause: throws when the limit is exceeded. Expressions have
 * no loops, but one that doubles a text forty times would freeze the app.
 */
export function createAllowance() {
  let remaining = limit
  /**
   * The records that the expression itself has created. Their content counts towards the limit, that of the
   * app's own records doesn't.
   */
  const createdRecords = new WeakSet<object>()

  function spend(amount: number) {
    remaining -= amount
    if (remaining < 0) throw new RangeError('An expression asks for too much')
  }

  /**
   * Subtracts the size of a value from the remaining limit. A list that another list contains twice counts
   * twice.
   */
  function count<Value>(value: Value): Value {
    if (typeof value === 'string') spend(value.length)
    else if (Array.isArray(value)) {
      spend(value.length * sizePerItem)
      value.forEach(count)
    } else if (createdRecords.has(value as object)) count(Object.values(value as object))
    return value
  }

  function countRecord(record: object) {
    createdRecords.add(record)
    return count(record)
  }

  /**
   * Subtracts the estimated work of a method call from the remaining limit, before the method runs. `join`,
   * for example, writes its argument once per item of the list.
   */
  function countMethod(subject: unknown, [input]: unknown[]) {
    const { length = 0 } = count(subject) as { length?: number }
    const size = typeof input === 'string' || Array.isArray(input) ? String(input).length : 0
    // Divide the estimated work of a method by ten, because the methods that expressions can call are fast.
    spend((length * size) / 10)
  }

  return { count, countRecord, countMethod }
}

export type Allowance = ReturnType<typeof createAllowance>
