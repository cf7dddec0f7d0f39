import { fillTemplate, roomForValues, type TemplateText } from './template-text'

interface Room {
  left: number
  /** The number of characters that each text of the page took when it was last filled in. */
  taken: Map<TemplateText, number>
}

/**
 * How many more characters the expressions of each page can add. The key is the object with the values
 * that these expressions can use.
 */
const rooms = new WeakMap<object, Room>()

function roomOf(names: object) {
  if (!rooms.has(names)) rooms.set(names, { left: roomForValues, taken: new Map() })
  return rooms.get(names)!
}

/**
 * Counts the texts in a part of a page, such as the content of a widget, towards the character limit of
 * the whole page.
 */
export const shareRoom = (page: object, part: object) => void rooms.set(part, roomOf(page))

/**
 * Fills in the expressions in a text of a page. All texts of a page share one character limit: a thousand
 * long ones would freeze the app.
 */
export function fillInPage(template: TemplateText, names: object): string {
  const room = roomOf(names)
  room.left += room.taken.get(template) ?? 0
  const text = fillTemplate(template, names, room.left)
  room.left -= text.length
  room.taken.set(template, text.length)
  return text
}
