import { h, type VNodeArrayChildren } from 'vue'
import { withOwnNames } from './own-names'
import { parseHtml } from './parse-html'
import { richStyle } from './rich-style'
import { forElement, isSafeAttribute } from './safe-attributes'
import { namesIn, safeTags, silentTags } from './safe-tags'
import { withTableScroll } from './table-scroll'
import { listenersOf } from './written-picture'

/** Only pages have these. A drawing can load things by nearly any of its attributes. */
const pageTags = namesIn('iframe svg')

/** No classes: those of the app can do all that a style may not. */
const richAttributes = namesIn(`
  align alt color colspan controls dir height href id kind label lang link-external media name open poster reversed
  rowspan sizes span src srclang srcset start style title type width`)

/** Shows HTML that anybody may have written. Nothing in it is an expression or a widget. */
export const renderRichText = (html: string) => renderNodes(parseHtml(html))

const renderNodes = ({ childNodes }: Node): VNodeArrayChildren =>
  [...childNodes].flatMap((node) => {
    if (node instanceof Element) return renderElement(node)
    return node instanceof Text ? node.data : []
  })

function renderElement(element: Element): VNodeArrayChildren {
  const tag = element.localName
  if (silentTags.has(tag) || pageTags.has(tag)) return []
  const children = renderNodes(element)
  if (!safeTags.has(tag)) return children
  const attributes = { ...attributesOf(element), ...listenersOf(tag) }
  return [withTableScroll(h(tag, attributes, children))]
}

function attributesOf({ localName: tag, attributes }: Element) {
  const shown = [...attributes]
    .filter(({ name }) => richAttributes.has(name))
    .map(({ name, value }) => ({
      name,
      value: name === 'style' ? richStyle(value) : withOwnNames(tag, name, value),
    }))
    .filter(({ name, value }) => isSafeAttribute(tag, name, value))
  return Object.fromEntries(shown.map(({ name, value }) => [name, forElement(tag, name, value)]))
}
