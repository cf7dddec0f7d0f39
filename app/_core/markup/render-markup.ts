import { h, type VNodeArrayChildren } from 'vue'
import type { MarkupElement, MarkupNode } from './markup-tree'
import MarkupWidget from './markup-widget.vue'
import { fillInPage } from './page-room'
import { isSafeAttribute } from './safe-attributes'
import { tokenInAttribute } from './token-in-attribute'

/** Shows markup over the names that its expressions may use. */
export const renderMarkup = (nodes: MarkupNode[], names: object): VNodeArrayChildren =>
  nodes.map((node) => {
    if (typeof node === 'string') return node
    if (Array.isArray(node)) return fillInPage(node, names)
    if ('tag' in node)
      return h(node.tag, attributesOf(node, names), renderMarkup(node.children, names))

    const { widget, attributes, content, before, after } = node
    return h(
      MarkupWidget,
      { widget, attributes, names },
      {
        default: () => renderMarkup(content, names),
        before: () => renderMarkup(before, names),
        after: () => renderMarkup(after, names),
        // What they show follows the names by itself.
        $stable: true,
      },
    )
  })

function attributesOf({ tag, attributes, templates }: MarkupElement, names: object) {
  if (templates.length === 0) return attributes
  const filled = templates
    .map(([name, value]) => [name, fillInPage(value, names)] as const)
    .filter(([name, value]) => isSafeAttribute(tag, name, value))
    .map(([name, value]) => [name, tokenInAttribute(tag, name, value)])
  return { ...attributes, ...Object.fromEntries(filled) }
}
