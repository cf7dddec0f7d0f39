/** Returns the text of some HTML as a reader would see it. Parsing the HTML loads nothing. */
export function stripTags(html: string): string {
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  for (const element of body.querySelectorAll('script, style')) element.remove()
  return body.textContent
}
