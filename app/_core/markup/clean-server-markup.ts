import createPurifier from 'dompurify'
import { readOutsideAddress } from '../http/address'

/** An instance of its own: what a page may hold is not what shorter texts may. */
const purifier = createPurifier(window)

purifier.setConfig({
  RETURN_DOM: true,
  // Widgets, their slots and the marks on elements all have a hyphen in their names.
  CUSTOM_ELEMENT_HANDLING: { tagNameCheck: /-/ },
  ADD_TAGS: ['iframe'],
  ADD_ATTR: (name) => /^((?!on)[a-z]+(-[a-z]+)+|allowfullscreen|sandbox|target)$/.test(name),
  // Styles would reach the whole app, and nobody but widgets takes what users type.
  FORBID_TAGS: ['button', 'form', 'input', 'select', 'style', 'template', 'textarea'],
  // What leads elsewhere does so by `href`.
  FORBID_ATTR: ['xlink:href'],
  ALLOWED_URI_REGEXP: /^(?:(?:https?|mailto|tel):|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i,
  // A page must not pass its own elements off as those that scripts look for by name.
  SANITIZE_NAMED_PROPS: true,
  // Nothing of it goes through a parser again. This spares a question for each attribute.
  TRUSTED_TYPES_POLICY: null,
})

const written = new WeakMap<Element, Record<string, string>>()

purifier.addHook('beforeSanitizeAttributes', (element) => {
  if (element.localName === 'iframe') return lockFrame(element)
  const names = element.getAttributeNames?.() ?? []
  if (![element.localName, ...names].some((name) => name?.includes('-'))) return
  written.set(element, Object.fromEntries(names.map((name) => [name, element.getAttribute(name)!])))
})

/** Videos and exercises of others play in a frame, which can neither reach nor leave the app. */
function lockFrame(frame: Element) {
  const rights = 'allow-forms allow-popups allow-presentation allow-same-origin allow-scripts'
  frame.setAttribute('sandbox', rights)
  const address = readOutsideAddress(frame.getAttribute('src') ?? '')
  if (address?.protocol !== 'https:' || address.origin === location.origin) frame.remove()
}

/** What is safe of a piece of HTML, in a document that loads and runs nothing. */
export const cleanServerMarkup = (html: string) => purifier.sanitize(html, { RETURN_DOM: true })!

/** What was written at a widget: it is input for the widget, and never gets to an element. */
export const attributesOfWidget = (widget: Element) => written.get(widget) ?? {}

/** For values that are known only when the markup is shown. */
export const isSafeAttribute = (tag: string, name: string, value: string) =>
  purifier.isValidAttribute(tag, name, value)
