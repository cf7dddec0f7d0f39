import { inject, type InjectionKey, provide } from 'vue'

const key: InjectionKey<string[]> = Symbol('the markup around a widget')

/** Whether markup stands in a widget that it holds: shown there too, it would never end. */
export function isWithinItself(markup: string) {
  const around = inject(key, [])
  provide(key, [...around, markup])
  return around.includes(markup)
}
