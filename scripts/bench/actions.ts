/**
 * What a user does, as code that runs in the page. As text: the compiler would put calls of its own
 * helpers into a function, and the page lacks them.
 */
export type Action = string

export const quote = JSON.stringify

export const hashOf = (path: string) => (path ? `#/demo/be/en/${path}` : '')

/** To an address within the demo hub, such as "pages/faq". */
export const go = (path: string): Action => `location.hash = ${quote(hashOf(path))}`

export const tap = (selector: string): Action =>
  `document.querySelector(${quote(selector)}).click()`

export const type = (selector: string, text: string): Action => `{
  const field = document.querySelector(${quote(selector)})
  field.value = ${quote(text)}
  field.dispatchEvent(new Event('input', { bubbles: true }))
}`

/** Down the screen as by quick swipes, until there is something such as "li:nth-child(200)" and it is in view. */
export const scrollTo = (selector: string): Action => `{
  const area = await [...document.querySelectorAll('ion-content')]
    .findLast((content) => !content.closest('ion-menu'))
    .getScrollElement()
  await bench.until(${quote(selector)}, (found) => {
    area.scrollTop += 100
    return found?.getBoundingClientRect().top < innerHeight
  })
}`
