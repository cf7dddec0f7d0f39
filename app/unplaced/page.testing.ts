import { vi } from 'vitest'
import type { User } from '@/_core/ui/unplaced-row.testing'

const controls = 'a, button, ion-button, ion-fab-button, input, select, textarea, label, summary'

const tidy = (text: string | null) => (text ?? '').replace(/\s+/g, ' ').trim()

const isShown = (element: Element | null): boolean =>
  !element ||
  (!element.matches('[hidden], [style*="display: none"]') && isShown(element.parentElement))

const shownElements = () => [...document.body.querySelectorAll<HTMLElement>('*')].filter(isShown)

function textOf(node: Node): string {
  if (node instanceof Text) return node.data
  return node instanceof Element && isShown(node) ? [...node.childNodes].map(textOf).join('') : ''
}

const labelsOf = (element: Element) =>
  ['aria-label', 'title', 'placeholder', 'alt'].flatMap((name) => element.getAttribute(name) ?? [])

const typedInto = (element: Element) =>
  element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement ? element.value : []

/** Returns a list of all visible texts and labels of the page, including the labels of images and fields. */
export const shownPieces = () =>
  shownElements()
    .flatMap((element) => [
      ...[...element.childNodes].filter((node) => node instanceof Text).map(textOf),
      ...labelsOf(element),
    ])
    .map(tidy)

/** Returns all visible texts, labels and field values of the page as a single text. */
export const shownText = () =>
  [
    textOf(document.body),
    ...shownElements().flatMap((one) => [labelsOf(one), typedInto(one)].flat()),
  ]
    .map(tidy)
    .join('\n')

/**
 * Returns the control, such as a button or link, with this text or label. If there is none, returns the
 * innermost element with the text, because a row of a list can be tapped too.
 */
export function findControl(name: string) {
  const named = shownElements().filter((element) =>
    [textOf(element), ...labelsOf(element)].map(tidy).includes(name),
  )
  const control =
    named.map((element) => element.closest<HTMLElement>(controls)).find(Boolean) ?? named.at(-1)
  if (!control) throw new Error(`No control is named "${name}"`)
  return (control instanceof HTMLLabelElement && control.control) || control
}

/**
 * Whether a control is disabled. The attribute `disabled="false"` does not count, because the UI kit's
 * buttons have it in jsdom while they are enabled.
 */
export const isDisabled = (control: Element) =>
  control.matches(':disabled, [disabled]:not([disabled="false"]), [aria-disabled="true"]') ||
  Reflect.get(control, 'disabled') === true

/** Waits until dynamic imports are done, and until fields with a delay have saved their value. */
export async function settle() {
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(2000)
}

function findEnabled(name: string) {
  const control = findControl(name)
  if (isDisabled(control)) throw new Error(`"${name}" is disabled`)
  return control
}

export const user: User = {
  async tap(name) {
    const control = findEnabled(name)
    control.click()
    if (control.matches('ion-button[type="submit"]')) control.closest('form')?.requestSubmit()
    await settle()
  },

  async type(name, text) {
    const field = findEnabled(name) as HTMLInputElement | HTMLSelectElement
    if (field instanceof HTMLSelectElement) {
      field.selectedIndex = [...field.options].findIndex((option) => option.text === text)
    } else field.value = text
    for (const event of ['input', 'change', 'blur']) {
      field.dispatchEvent(new Event(event, { bubbles: event !== 'blur' }))
    }
    await settle()
  },
}
