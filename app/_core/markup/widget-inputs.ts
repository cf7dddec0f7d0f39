import { camelize, type Component } from 'vue'
import { type InputType, readInput } from './read-input'
import { isFree, runInPage } from './run-in-page'

/** Attributes by name, as a page wrote them. */
export type Attributes = Record<string, string>

interface Declared {
  props?: Record<string, { type?: InputType }>
  emits?: string[]
}

/**
 * What a widget is given. It gets the inputs that it declares and nothing else: no listeners, and
 * nothing for its element. What it writes back into an input, the page can show by the name in there:
 * `<cavora-cards api="list"></cavora-cards> {{ list.items.length }}`.
 */
export function inputsFor(widget: Component, attributes: Attributes, names: object) {
  const { props = {}, emits = [] } = widget as Declared
  const written = Object.entries(attributes).map(([name, text]) => [camelize(name), text] as const)

  // On a page about a course, widgets are too; the same goes for a step.
  const given = ['course', 'currentStep'].filter((name) => name in names)
  const inputs = new Map([...given.map((name) => [name, name] as const), ...written])

  const bound: Record<string, unknown> = {}
  for (const [name, text] of inputs) {
    const isBack = emits.includes(`update:${name}`) && isFree(text, names)
    if (isBack) {
      bound[`onUpdate:${name}`] = (value: unknown) =>
        runInPage(`${text} = $value`, names, { $value: value })
    }
    if (!Object.hasOwn(props, name)) continue
    // A field of a record may be null, for which no default of a widget steps in.
    bound[name] = isBack
      ? Reflect.get(names, text)
      : (readInput(text, names, props[name]?.type) ?? undefined)
  }
  return bound
}
