import { camelize, type Component } from 'vue'
import { type InputType, readInput } from './read-input'
import { isAssignable, runInPage } from './run-in-page'

/** Attributes by name, as a page wrote them. */
export type Attributes = Record<string, string>

interface Declared {
  props?: Record<string, { type?: InputType }>
  emits?: string[]
}

/**
 * Returns the props for a widget on a page. It gets only the inputs that it declares: no listeners,
 * and no attributes for its element. If a widget updates an input, the page can use the new value by
 * the name in the attribute: `<cavora-cards api="list"></cavora-cards> {{ list.items.length }}`.
 */
export function inputsFor(widget: Component, attributes: Attributes, names: object) {
  const { props = {}, emits = [] } = widget as Declared
  const written = Object.entries(attributes).map(([name, text]) => [camelize(name), text] as const)

  // Widgets use the page's own course and step, unless an attribute names another.
  const given = ['course', 'currentStep'].filter((name) => name in names)
  const inputs = new Map([...given.map((name) => [name, name] as const), ...written])

  const bound: Record<string, unknown> = {}
  for (const [name, text] of inputs) {
    const isTwoWay = emits.includes(`update:${name}`) && isAssignable(text, names)
    if (isTwoWay) {
      bound[`onUpdate:${name}`] = (value: unknown) =>
        runInPage(`${text} = $value`, names, { $value: value })
    }
    if (!Object.hasOwn(props, name)) continue
    // Replace null with undefined: the default value of a prop applies to undefined only.
    bound[name] = isTwoWay
      ? Reflect.get(names, text)
      : (readInput(text, names, props[name]?.type) ?? undefined)
  }
  return bound
}
