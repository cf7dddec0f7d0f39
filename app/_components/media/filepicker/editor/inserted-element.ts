/*
 * Turns a chosen file into a wrapper element that carries the file's data in `insert-` attributes,
 * around a span with an image.
 */
import type { FilepickerFile } from '../filepicker'
import { FILEPICKER } from '../filepicker-constants'

function build(tag: string, attributes: Record<string, string>, ...content: Element[]) {
  const element = document.createElement(tag)
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value)
  element.append(...content)
  return element
}

/** Builds the element for a chosen file in rich text. Pages of the hub show a video's element as a player. */
export function insertedElement(file: Partial<FilepickerFile>) {
  const { name, url, extension } = file
  // `hasOwn` ignores inherited keys, so a file named "constructor" is not taken for a provider.
  const isOutside = Boolean(file.provider) || Object.hasOwn(FILEPICKER.providers, name ?? '')
  const provider = isOutside ? name : 'orvane'
  // A linked file is identified by its URL.
  const id = isOutside ? url : file.id
  const fullUrl = isOutside || !url ? undefined : `${url}?format=thumbnail`
  const type = file.type?.toLowerCase()

  const fields = { id, name, url, 'full-url': fullUrl, type, extension, provider }
  // A missing or empty value becomes the text "false", so the attribute is present in either case.
  const attributes = Object.entries(fields).map(([key, value]) => [
    `insert-${key}`,
    `${value || false}`,
  ])
  const picture = build('img', { value: `${id || false}`, src: fullUrl ?? '' })
  // Without a type the second class is `ta-insert-file`. Trimming removes the space that a missing
  // provider leaves.
  const classes = ['ta-insert', `ta-insert-${type || 'file'}`, provider].join(' ').trim()
  return build(
    FILEPICKER.insertElement,
    Object.fromEntries(attributes),
    build('span', { class: classes }, picture),
  )
}
