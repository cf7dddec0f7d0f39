import { parseHtml } from '@/_core/markup/parse-html'

interface Body {
  html: string
  /** Its beginning. */
  text: string
  /** It has a text, but none that can be seen. */
  isBlank: boolean
  /** The source of its first picture, as it was written. */
  picture?: string
}

const blocks = /^(p|div|li|td|th|h\d|blockquote|figcaption)$/

/** In characters: enough for a card, also where placeholders give less than they take. */
const enough = 2000

/** A body can be long, and both a list and its card ask for it. */
const bodies = new WeakMap<object, Body>()

/** What a card takes from the HTML of a record. Nothing in it is loaded or run. */
export function readBody(content: { content?: string | null }): Body {
  const html = String(content.content ?? '')
  const known = bodies.get(content)
  if (known?.html === html) return known

  const page = parseHtml(html)
  const picture = page.querySelector('img')?.getAttribute('src') ?? undefined
  const body = { html, picture, ...readText(page) }
  bodies.set(content, body)
  return body
}

function readText(page: DocumentFragment) {
  let text = ''
  let hasText = false

  function read(node: Node) {
    const tag = node.nodeName.toLowerCase()
    if (node instanceof Text || tag === 'br') {
      hasText = true
      text = (text + (node.nodeValue ?? ' ')).replace(/\s+/g, ' ')
    }
    if (tag === 'script' || tag === 'style') return
    for (let child = node.firstChild; child && text.length < enough; child = child.nextSibling) {
      read(child)
    }
    // The last word of a paragraph does not run into the first of the next.
    if (blocks.test(tag) && !text.endsWith(' ')) text += ' '
  }

  read(page)
  return { text, isBlank: hasText && !text.trim() }
}
