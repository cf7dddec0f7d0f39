import { h, type VNodeArrayChildren } from 'vue'
import { contentNames } from './content-names'
import type { MarkupElement, MarkupNode } from './markup-tree'
import { MarkupWidget } from './markup-widget'
import { fillPageText } from './character-limit'
import { isSafeAttribute } from './safe-attributes'
import { withTableScroll } from './table-scroll'
import { renderTranslatedText } from './translated-text'
import { addTokenToAttribute } from './add-token-to-attribute'
import type { Attributes } from './widget-inputs'
import { imageErrorHandler } from './image-error-handler'
import { playerAddress } from './youtube-page'

/** Renders markup. Its expressions can use the values in `names`. */
export const renderMarkup = (nodes: MarkupNode[], names: object): VNodeArrayChildren =>
  nodes.map((node) => {
    if (typeof node === 'string') return node
    if (Array.isArray(node)) return fillPageText(node, names)
    if ('key' in node) return renderTranslatedText(node, names)
    if ('tag' in node) return renderElement(node, names, renderMarkup(node.children, names))

    const { widget, attributes, content, before, after, hostElement } = node
    return h(
      MarkupWidget,
      { widget, attributes, names, tag: hostElement?.tag },
      {
        default: ({ added }: { added?: object }) =>
          renderMarkup(content, contentNames(names, added)),
        hostElement:
          hostElement &&
          (({ content }: { content: VNodeArrayChildren }) =>
            renderElement(hostElement, names, content)),
        before: () => renderMarkup(before, names),
        after: () => renderMarkup(after, names),
        // Don't update the widget each time its parent updates, because the slots themselves react to
        // changed values.
        $stable: true,
      },
    )
  })

function renderElement(element: MarkupElement, names: object, children: VNodeArrayChildren) {
  const { tag } = element
  const attributes: Attributes = asWritten(attributesOf(element, names))
  if (tag === 'iframe' && attributes.src) attributes.src = playerAddress(attributes.src)
  return withTableScroll(h(tag, { ...attributes, ...imageErrorHandler(tag) }, children))
}

/** Sets `value` as an attribute. As a property, it would overwrite the user's input at every render. */
const asWritten = ({ value, ...others }: Attributes) =>
  value === undefined ? others : { ...others, '^value': value }

function attributesOf({ tag, attributes, templates }: MarkupElement, names: object): Attributes {
  if (templates.length === 0) return attributes
  const filled = templates
    .map(([name, value]) => [name, fillPageText(value, names)] as const)
    .filter(([name, value]) => isSafeAttribute(tag, name, value))
    .map(([name, value]) => [name, addTokenToAttribute(tag, name, value)])
  return { ...Object.fromEntries(filled), ...attributes }
}
