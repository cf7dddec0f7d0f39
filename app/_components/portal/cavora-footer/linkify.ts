import { parseHtml } from '@/_core/markup/parse-html'
import { linkAttributes, strigMailToLink, type TextPiece } from '@/_core/markup/strig-mail-to-link'

/** Parses HTML and turns URLs and email addresses in its text into links, unless it has links already. */
export function linkify(html: string): DocumentFragment {
  const page = parseHtml(html)
  if (html.includes('<a ')) return page
  const holders = [page, ...page.querySelectorAll('*')]
  for (const node of holders.flatMap(({ childNodes }) => [...childNodes])) {
    if (node instanceof Text) node.replaceWith(...strigMailToLink(node.data).map(toNode))
  }
  return page
}

function toNode({ text, href }: TextPiece) {
  if (!href) return text
  const link = document.createElement('a')
  for (const [name, value] of Object.entries(linkAttributes(href))) link.setAttribute(name, value)
  link.append(text)
  return link
}
