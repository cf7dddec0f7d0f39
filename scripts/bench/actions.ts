/**
 * JavaScript that runs in the page and does what a user would do. It is a string and not a function, because
 * the compiler would add calls to helpers that the page does not have.
 */
export type Action = string

export const quote = JSON.stringify

export const hashOf = (path: string) => (path ? `#/demo/be/en/${path}` : '')

/** Opens a screen of the demo hub by the end of its URL, such as "pages/faq". */
export const go = (path: string): Action => `location.hash = ${quote(hashOf(path))}`

export const tap = (selector: string): Action =>
  `document.querySelector(${quote(selector)}).click()`

export const type = (selector: string, text: string): Action => `{
  const field = document.querySelector(${quote(selector)})
  field.value = ${quote(text)}
  field.dispatchEvent(new Event('input', { bubbles: true }))
}`

/** Scrolls down quickly until an element, such as "li:nth-child(200)", exists and is in view. */
export const scrollTo = (selector: string): Action => `{
  const area = await [...document.querySelectorAll('ion-content')]
    .findLast((content) => !content.closest('ion-menu'))
    .getScrollElement()
  await bench.until(${quote(selector)}, (found) => {
    area.scrollTop += 100
    return found?.getBoundingClientRect().top < innerHeight
  })
}`
