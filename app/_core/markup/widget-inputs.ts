import { camelize, type Component } from 'vue'
import { evaluate } from '../expression/evaluate'
import { parse } from '../expression/parse'
import { filters } from './filters'
import { fillTemplate, readTemplate } from './template-text'

/** Attributes by name, as a page wrote them. */
export type Attributes = Record<string, string>

/**
 * What a widget is given. It gets the inputs that it declares and nothing else: no listeners, and
 * nothing for its element.
 */
export function inputsFor(widget: Component, attributes: Attributes, names: object) {
  const { props = {} } = widget as { props?: string[] | object }
  const declared = Array.isArray(props) ? props : Object.keys(props)
  const inputs = Object.entries(attributes).map(([name, text]) => [camelize(name), text] as const)

  // On a page about a course, widgets are too; the same goes for a step.
  const given = ['course', 'currentStep'].filter((name) => name in names)
  return Object.fromEntries(
    [...given.map((name) => [name, name] as const), ...inputs]
      .filter(([name]) => declared.includes(name))
      // A field of a record may be null, for which no default of a widget steps in.
      .map(([name, text]) => [name, readInput(text, names) ?? undefined]),
  )
}

/** An expression, or a plain text: course="course", url="{src: 'a.mp4'}" and type="youtube". */
export function readInput(text: string, names: object): unknown {
  if (!text || text.includes('{{')) return fillTemplate(readTemplate(text), names)
  if (isSlug(text, names)) return text
  try {
    const expression = parse(text, filters)
    const isWord = expression.kind === 'name' && !(expression.name in names)
    return isWord ? text : evaluate(expression, names)
  } catch {
    return text
  }
}

/** "first-aid" is no subtraction of things that nobody knows. */
const isSlug = (text: string, names: object) =>
  /^\w+(-\w+)+$/.test(text) && /[a-z]/i.test(text) && !text.split('-').some((part) => part in names)

/** As in HTML, an attribute without a value switches something on. */
export const isSwitchedOn = (text: string | undefined, names: object) =>
  text === '' || (text !== undefined && readInput(text, names) === true)
