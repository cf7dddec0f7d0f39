import { fetchIconsOf } from '../ui/icons'
import { isField } from './fields'
import { parseHtml } from './parse-html'
import { readAttributes, type SafeAttributes } from './safe-attributes'
import { namesIn, safeTags, silentTags } from './safe-tags'
import { readTemplate, type TemplateText } from './template-text'
import { readLookup, type TextLookup } from './text-lookup'
import type { Widget, Widgets } from './widget'
import type { Attributes } from './widget-inputs'

export type MarkupNode = TemplateText | TextLookup | MarkupElement | MarkupWidgetNode

export interface MarkupElement extends SafeAttributes {
  tag: string
  children: MarkupNode[]
}

export interface MarkupWidgetNode {
  widget: Widget
  /** As they were written: they are input for the widget, and never get to an element. */
  attributes: Attributes
  content: MarkupNode[]
  /** The element that has it as an attribute or a class, without its content. */
  carrier?: MarkupElement
  /** What the page puts around the widget's own view. */
  before: MarkupNode[]
  after: MarkupNode[]
}

/**
 * The outermost nodes of a server's HTML, for `readNodes`. With a selector, only what matches it below
 * those, where anything does.
 */
export function openMarkup(html: string, selector?: string): Node[] {
  fetchIconsOf(html)
  const content = parseHtml(html)
  const matches = selector ? [...content.querySelectorAll(selector)] : []
  const inner = matches.filter(({ parentElement }) => parentElement)
  const parts = inner.filter((part) => !inner.some((one) => one !== part && one.contains(part)))
  return parts.length > 0 ? parts : [...content.childNodes]
}

/** Of all that they hold, this takes over only what is known to be safe. */
export const readNodes = (nodes: Iterable<Node>, widgets: Widgets): MarkupNode[] =>
  [...nodes].flatMap((node) => {
    if (node instanceof Element) return readElement(node, widgets)
    return node instanceof Text ? [readTemplate(node.data)] : []
  })

/** Links that editors write by what guards them. Those of the platform itself open in the browser. */
const guardedLinks = namesIn('cavora-external-link external-link system-browser-link')

function readElement(element: Element, widgets: Widgets): MarkupNode[] {
  const isGuarded = guardedLinks.has(element.localName)
  const tag = isGuarded ? 'a' : element.localName
  const attributes = { ...attributesOf(element), ...(isGuarded && { 'system-browser-link': '' }) }
  const name = namesOf(tag, attributes).find((name) => Object.hasOwn(widgets, name))
  const isShown = safeTags.has(tag) || isField(tag, attributes)
  const holding = (children: MarkupNode[]) => ({
    tag,
    ...readAttributes(tag, attributes),
    children,
  })

  if (name) {
    const widget = readWidget(element, widgets[name]!, attributes, widgets)
    return [isShown ? { ...widget, carrier: holding([]) } : widget]
  }
  if (!isShown && silentTags.has(tag)) return []

  const lookup = readLookup(element, attributes)
  const children = lookup ? [lookup] : readNodes(element.childNodes, widgets)
  // Among the others are the widgets that the app does not have, or not yet.
  return isShown ? [holding(children)] : children
}

const attributesOf = (element: Element): Attributes =>
  Object.fromEntries(element.getAttributeNames().map((name) => [name, element.getAttribute(name)!]))

/** A widget is named by the element or an attribute; what the hub's editor inserts, by a class. */
const namesOf = (tag: string, attributes: Attributes) => [
  tag,
  ...Object.keys(attributes),
  ...(attributes.class?.match(/\bta-[\w-]+/g) ?? []),
]

function readWidget(
  element: Element,
  widget: Widget,
  attributes: Attributes,
  widgets: Widgets,
): MarkupWidgetNode {
  const isSlot = ({ nodeName }: Node) => /^content-(before|after)$/i.test(nodeName)
  const slot = (name: string) =>
    [...element.children]
      .filter(({ localName }) => localName === name)
      .flatMap(({ childNodes }) => readNodes(childNodes, widgets))
  const content = [...element.childNodes].filter((node) => !isSlot(node))
  return {
    widget,
    attributes,
    content: readNodes(content, widgets),
    before: slot('content-before'),
    after: slot('content-after'),
  }
}
