import { parseHtml } from '@/_core/markup/parse-html'

interface Body {
  html: string
  /** The beginning of the text, without tags. */
  text: string
  /** Whether the HTML contains text, but only whitespace. */
  isBlank: boolean
}

const blocks = /^(p|div|li|td|th|h\d|blockquote|figcaption)$/

/**
 * The number of characters to read from a text. A card shows fewer, but the text may become shorter when its
 * placeholders are replaced by their values.
 */
const maxTextLength = 1000

/**
 * The texts that have been read, by the `content` of their record. Cached, because `cardBody` and
 * `cardWarning` both need them.
 */
const bodies = new WeakMap<object, Body>()

/** Reads the beginning of the text in a record's HTML. Does not load its pictures or run its scripts. */
export function readBody(content: { content?: string | null }): Body {
  const html = String(content.content ?? '')
  const known = bodies.get(content)
  if (known?.html === html) return known

  const body = { html, ...readBeginning(html) }
  bodies.set(content, body)
  return body
}

/**
 * Parses only the beginning of the HTML, and more only if that contains too little text. Parsing a long text
 * takes longer than rendering its card.
 */
function readBeginning(html: string, length = 3 * maxTextLength): Omit<Body, 'html'> {
  const found = readText(parseHtml(html.slice(0, length)))
  if (found.text.length >= maxTextLength || length >= html.length) return found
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
    for (
      let child = node.firstChild;
      child && text.length < maxTextLength;
      child = child.nextSibling
    ) {
      read(child)
    }
    // Separate the last word of a paragraph from the first word of the next.
    if (blocks.test(tag)) add(' ')
  }

  read(page)
  return { text, isBlank: hasText && !text.trim() }
}
