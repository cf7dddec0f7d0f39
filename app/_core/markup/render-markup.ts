import { h, type VNodeArrayChildren } from 'vue'
import { isSafeAttribute } from './clean-server-markup'
import type { MarkupElement, MarkupNode } from './markup-tree'
import MarkupWidget from './markup-widget.vue'
import { fillTemplate } from './template-text'

/** Shows markup over the names that its expressions may use. */
export const renderMarkup = (nodes: MarkupNode[], names: object): VNodeArrayChildren =>
  nodes.map((node) => {
    if (typeof node === 'string') return node
    if (Array.isArray(node)) return fillTemplate(node, names)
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

function attributesOf({ tag, attributes, isFilled }: MarkupElement, names: object) {
  if (!isFilled) return attributes
  const filled = Object.entries(attributes).map(
    ([name, value]) => [name, fillTemplate(value, names)] as const,
  )
  return Object.fromEntries(filled.filter(([name, value]) => isSafeAttribute(tag, name, value)))
}
