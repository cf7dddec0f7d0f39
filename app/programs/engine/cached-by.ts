import type { RunningProgram } from '@/_core/data/records/program'

/** Caches the result of `compute` for as long as `keyOf` returns the same object. */
export function cachedBy<T>(
  keyOf: (program: RunningProgram) => object,
  compute: (program: RunningProgram) => T,
) {
  const results = new WeakMap<object, T>()
  return (program: RunningProgram) => {
    const key = keyOf(program)
    const result = results.get(key) ?? compute(program)
    results.set(key, result)
    return result
  }
}
