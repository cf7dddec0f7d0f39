import { attributesOfWidget, cleanServerMarkup } from './clean-server-markup'
import { readTemplate, type TemplateText } from './template-text'
import type { Widget, Widgets } from './widget'

export type MarkupNode = TemplateText | MarkupElement | MarkupWidgetNode

export interface MarkupElement {
  tag: string
  attributes: Record<string, TemplateText>
  /** Whether there are expressions in them. */
  isFilled: boolean
  children: MarkupNode[]
}

export interface MarkupWidgetNode {
  widget: Widget
  attributes: Record<string, string>
  content: MarkupNode[]
  /** What the page puts around the widget's own view. */
  before: MarkupNode[]
  after: MarkupNode[]
}

/**
 * Reads the HTML of a server. With a selector, only what matches it below the outermost elements is
 * read, where anything does.
 */
export function readMarkup(html: string, widgets: Widgets, selector?: string): MarkupNode[] {
  const body = cleanServerMarkup(html)
  const matches = selector ? [...body.querySelectorAll(selector)] : []
  const inner = matches.filter(({ parentElement }) => parentElement !== body)
  const parts = inner.filter((part) => !inner.some((one) => one !== part && one.contains(part)))
  return readNodes(parts.length > 0 ? parts : body.childNodes, widgets)
}

const readNodes = (nodes: Iterable<Node>, widgets: Widgets): MarkupNode[] =>
  [...nodes].flatMap((node) =>
    node instanceof Element ? readElement(node, widgets) : [readTemplate(node.nodeValue ?? '')],
  )

function readElement(element: Element, widgets: Widgets): MarkupNode[] {
  const name = namesOf(element).find((name) => Object.hasOwn(widgets, name))
  if (name) return [readWidget(element, widgets[name]!, widgets)]

  const children = readNodes(element.childNodes, widgets)
  // A widget that the app does not have, or not yet.
  if (element.localName.includes('-')) return children

  const attributes = [...element.attributes].map(({ name, value }) => [name, readTemplate(value)])
  return [
    {
      tag: element.localName,
      attributes: Object.fromEntries(attributes),
      isFilled: attributes.some(([, value]) => typeof value !== 'string'),
      children,
    },
  ]
}

/** A widget is named by the element or an attribute; what the hub's editor inserts, by a class. */
const namesOf = (element: Element) => [
  element.localName,
  ...element.getAttributeNames(),
  ...(element.getAttribute('class')?.match(/\bta-[\w-]+/g) ?? []),
]

function readWidget(element: Element, widget: Widget, widgets: Widgets): MarkupWidgetNode {
  const isSlot = (node: Node) => /^content-(before|after)$/i.test(node.nodeName)
  const slot = (name: string) =>
    [...element.children]
      .filter(({ localName }) => localName === name)
      .flatMap(({ childNodes }) => [...childNodes])
  return {
    widget,
    attributes: attributesOfWidget(element),
    content: readNodes(
      [...element.childNodes].filter((node) => !isSlot(node)),
      widgets,
    ),
    before: readNodes(slot('content-before'), widgets),
    after: readNodes(slot('content-after'), widgets),
  }
}
