/** Parses HTML into a document that loads and runs nothing. Forms are replaced with their content. */
export function parseHtml(html: string): DocumentFragment {
  const template = document.createElement('template')
  template.innerHTML = html
  for (const form of template.content.querySelectorAll('form')) unwrap(form)
  return template.content
}

/**
 * Replaces a form with its content. Never reads a property of the form itself, because a field with
 * the same name would hide it.
 */
function unwrap(form: Element) {
  const content = document.createRange()
  content.selectNodeContents(form)
  Element.prototype.replaceWith.call(form, content.extractContents())
}
