/** Reads HTML into a document that loads and runs nothing. */
export function parseHtml(html: string): DocumentFragment {
  const template = document.createElement('template')
  template.innerHTML = html
  for (const form of template.content.querySelectorAll('form')) unwrap(form)
  return template.content
}

/** The fields of a form can pass for its own properties: none of those may be read. */
function unwrap(form: Element) {
  const content = document.createRange()
  content.selectNodeContents(form)
  Element.prototype.replaceWith.call(form, content.extractContents())
}
