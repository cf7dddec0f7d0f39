import { h, type VNodeArrayChildren } from 'vue'
import { innerNames } from './inner-names'
import type { MarkupElement, MarkupNode } from './markup-tree'
import MarkupWidget from './markup-widget.vue'
import { fillInPage } from './page-room'
import { isSafeAttribute } from './safe-attributes'
import { withTableScroll } from './table-scroll'
import { renderLookup } from './text-lookup'
import { tokenInAttribute } from './token-in-attribute'
import type { Attributes } from './widget-inputs'
import { listenersOf } from './written-picture'

/** Shows markup over the names that its expressions may use. */
export const renderMarkup = (nodes: MarkupNode[], names: object): VNodeArrayChildren =>
  nodes.map((node) => {
    if (typeof node === 'string') return node
    if (Array.isArray(node)) return fillInPage(node, names)
    if ('key' in node) return renderLookup(node, names)
    if ('tag' in node) {
      const children = renderMarkup(node.children, names)
      const attributes = { ...asWritten(attributesOf(node, names)), ...listenersOf(node.tag) }
      return withTableScroll(h(node.tag, attributes, children))
    }

    const { widget, attributes, content, before, after, isCarried } = node
    return h(
      MarkupWidget,
      { widget, attributes, names, isCarried },
      {
        default: ({ added }: { added?: object }) => renderMarkup(content, innerNames(names, added)),
        before: () => renderMarkup(before, names),
        after: () => renderMarkup(after, names),
        // What they show follows the names by itself.
        $stable: true,
      },
    )
  })

/** As a property, the value would take the place of what was typed whenever the page is drawn again. */
const asWritten = ({ value, ...others }: Attributes) =>
  value === undefined ? others : { ...others, '^value': value }

function attributesOf({ tag, attributes, templates }: MarkupElement, names: object): Attributes {
  if (templates.length === 0) return attributes
  const filled = templates
    .map(([name, value]) => [name, fillInPage(value, names)] as const)
    .filter(([name, value]) => isSafeAttribute(tag, name, value))
    .map(([name, value]) => [name, tokenInAttribute(tag, name, value)])
  return { ...Object.fromEntries(filled), ...attributes }
}
