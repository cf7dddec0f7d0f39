import { parseHtml } from '@/_core/markup/parse-html'

interface Body {
  html: string
  text: string
  /** It has a text, but none that can be seen. */
  isBlank: boolean
  /** The source of its first picture, as it was written. */
  picture?: string
}

const blocks = 'p, div, li, tr, td, th, h1, h2, h3, h4, h5, h6, blockquote, figcaption'

/** A body can be long, and both a list and its card ask for it. */
const bodies = new WeakMap<object, Body>()

/** What a card takes from the HTML of a record. Nothing in it is loaded or run. */
export function readBody(content: { content?: string | null }): Body {
  const html = String(content.content ?? '')
  const known = bodies.get(content)
  if (known?.html === html) return known

  const page = parseHtml(html)
  for (const element of page.querySelectorAll('script, style')) element.remove()
  for (const element of page.querySelectorAll('br')) element.replaceWith('\n')
  const isBlank = /^\s+$/.test(page.textContent)
  // The last word of a paragraph does not run into the first of the next.
  for (const element of page.querySelectorAll(blocks)) element.append(' ')

  const picture = page.querySelector('img')?.getAttribute('src') ?? undefined
  const body = { html, text: page.textContent.replace(/\s+/g, ' '), isBlank, picture }
  bodies.set(content, body)
  return body
}
