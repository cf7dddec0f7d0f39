/** Matches a URL, without a punctuation mark at its end. */
const webAddress = /\b((?:https?:\/\/|www\.)[^\s<>"]*[^\s<>".,;:!?)])/i

/** Turns the URLs in the text of some HTML into links. Parsing the HTML loads and runs nothing. */
export function htmlLinky(html: string): string {
  const template = document.createElement('template')
  template.innerHTML = html
  const walker = document.createTreeWalker(template.content, NodeFilter.SHOW_TEXT)
  const texts: Text[] = []
  while (walker.nextNode()) texts.push(walker.currentNode as Text)

  for (const text of texts) {
    if (text.parentElement?.closest('a, script, style, textarea')) continue
    const parts = text.data.split(webAddress)
    text.replaceWith(...parts.map((part, index) => (index % 2 ? linkTo(part) : part)))
  }
  return template.innerHTML
}

function linkTo(address: string) {
  const link = document.createElement('a')
  link.setAttribute('href', /^www/i.test(address) ? `https://${address}` : address)
  link.textContent = address
  return link
}
