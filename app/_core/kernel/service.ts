import { effectScope, type EffectScope } from 'vue'

/**
 * A service is an object of which the app has a single instance. It is created when it is first used. Call
 * its name to get it:
 *
 *     export const Countdown = service('Countdown', () => ({ init(label: string, end: Date) { ... } }))
 *     Countdown().init(course.slug, end)
 *
 * A service may call other services in its methods, but not while it is being created. Otherwise two services
 * that need each other could not be created.
 */
export interface Service<T extends object> {
  (): T
  /** For tests: replaces the service with a mock until `resetServices` is called. */
  replace(standIn: Partial<T>): void
  /**
   * Removes the instance of this service and ends its event listeners. The next call creates a new instance.
   */
  reset(): void
}

const underConstruction: string[] = []
const resets: (() => void)[] = []

export function service<T extends object>(name: string, build: () => T): Service<T> {
  let instance: T | undefined
  // Create the service in an effect scope of its own. Otherwise its event listeners would end with the screen
  // that happens to call the service first.
  let life: EffectScope | undefined

  function get(): T {
    if (instance) return instance
    if (underConstruction.includes(name)) {
      const circle = [...underConstruction, name].join(' > ')
      throw new Error(`Services need each other while they are being built: ${circle}`)
    }
    underConstruction.push(name)
    try {
      life = effectScope(true)
      return (instance = life.run(build)!)
    } finally {
      underConstruction.pop()
    }
  }

  function reset() {
    life?.stop()
    instance = undefined
  }
  resets.push(reset)
  return Object.assign(get, {
    replace: (standIn: Partial<T>) => void (instance = standIn as T),
    reset,
  })
}

/**
 * Removes the instances of all services, for example after a test. The next call of a service creates a new
 * instance.
 */
export function resetServices() {
  for (const reset of resets) reset()
}
