/** The text that a reader of a piece of markup would see. It is parsed without loading anything. */
export function stripTags(html: string): string {
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  for (const element of body.querySelectorAll('script, style')) element.remove()
  return body.textContent
}
