import { effectScope, type EffectScope } from 'vue'

/**
 * Services are single instances, built on first use and reached by calling their name:
 *
 *     export const Countdown = service('Countdown', () => ({ init(label: string, end: Date) { ... } }))
 *     Countdown().init(course.slug, end)
 *
 * Call other services in methods, not in the build function: then the order of imports doesn't matter.
 */
export interface Service<T extends object> {
  (): T
  /** Replaces the service with a mock in a test, until `resetServices` is called. */
  replace(mock: Partial<T>): void
  /**
   * Discards the instance of the service and ends its event listeners. The next call of the service builds a
   * new instance.
   */
  reset(): void
}

const underConstruction: string[] = []
const resets: (() => void)[] = []

export function service<T extends object>(name: string, build: () => T): Service<T> {
  let instance: T | undefined
  // A separate effect scope, so that the service's listeners outlive the screen that first called it.
  let effects: EffectScope | undefined

  function get(): T {
    if (instance) return instance
    if (underConstruction.includes(name)) {
      const circle = [...underConstruction, name].join(' > ')
      throw new Error(`Services need each other while they are being built: ${circle}`)
    }
    underConstruction.push(name)
    try {
      effects = effectScope(true)
      return (instance = effects.run(build)!)
    } finally {
      underConstruction.pop()
    }
  }

  function reset() {
    effects?.stop()
    instance = undefined
  }
  resets.push(reset)
  return Object.assign(get, {
    replace: (mock: Partial<T>) => void (instance = mock as T),
    reset,
  })
}

/** Discards the instances of all services. The next call of each builds a new one. */
export function resetServices() {
  for (const reset of resets) reset()
}
