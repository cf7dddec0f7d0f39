import { effectScope, type EffectScope } from 'vue'

/**
 * Services are single instances, built on first use and reached by calling their name:
 *
 *     export const Countdown = service('Countdown', () => ({ init(label: string, end: Date) { ... } }))
 *     Countdown().init(course.slug, end)
 *
 * Call other services inside operations, not while building: then the order of files never matters.
 */
export interface Service<T extends object> {
  (): T
  /** Puts a stand-in in its place until `resetServices`, for tests. */
  replace(standIn: Partial<T>): void
  /** Ends it, with what it listens to; it is built anew at its next use. */
  reset(): void
}

const underConstruction: string[] = []
const resets: (() => void)[] = []

export function service<T extends object>(name: string, build: () => T): Service<T> {
  let instance: T | undefined
  // Of its own, so that what it listens to does not end with the screen that was first to ask.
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

/** Every service starts anew at its next use. */
export function resetServices() {
  for (const reset of resets) reset()
}
