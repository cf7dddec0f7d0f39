import { inject, type InjectionKey, provide } from 'vue'

const key: InjectionKey<string[]> = Symbol('the markup around a widget')

/** Returns whether an ancestor already renders the same markup. Rendering it again would never end. */
export function isRecursiveMarkup(markup: string) {
  const around = inject(key, [])
  provide(key, [...around, markup])
  return around.includes(markup)
}
