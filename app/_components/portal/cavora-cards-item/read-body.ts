import { parseHtml } from '@/_core/markup/parse-html'

interface Body {
  html: string
  /** Its beginning. */
  text: string
  /** It has a text, but none that can be seen. */
  isBlank: boolean
}

const blocks = /^(p|div|li|td|th|h\d|blockquote|figcaption)$/

/** In characters: enough for a card, also where placeholders give less than they take. */
const enough = 1000

/** Both the text of a card and its warning ask for it. */
const bodies = new WeakMap<object, Body>()

/** What a card takes from the HTML of a record. Nothing in it is loaded or run. */
export function readBody(content: { content?: string | null }): Body {
  const html = String(content.content ?? '')
  const known = bodies.get(content)
  if (known?.html === html) return known

  const body = { html, ...readBeginning(html) }
  bodies.set(content, body)
  return body
}

/** To parse a long body takes longer than to draw its card: more is read only where text is scarce. */
function readBeginning(html: string, length = 3 * enough): Omit<Body, 'html'> {
  const found = readText(parseHtml(html.slice(0, length)))
  if (found.text.length >= enough || length >= html.length) return found
  return readBeginning(html, 8 * length)
}

function readText(page: DocumentFragment) {
  let text = ''
  let hasText = false

  function add(piece: string) {
    const words = piece.replace(/\s+/g, ' ')
    text += text.endsWith(' ') ? words.trimStart() : words
  }

  function read(node: Node) {
    const tag = node.nodeName.toLowerCase()
    if (node instanceof Text || tag === 'br') {
      hasText = true
      add(node.nodeValue ?? ' ')
    }
    if (tag === 'script' || tag === 'style') return
    for (let child = node.firstChild; child && text.length < enough; child = child.nextSibling) {
      read(child)
    }
    // The last word of a paragraph does not run into the first of the next.
    if (blocks.test(tag)) add(' ')
  }

  read(page)
  return { text, isBlank: hasText && !text.trim() }
}
