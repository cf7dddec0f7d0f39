import { fillTemplate, roomForValues, type TemplateText } from './template-text'

interface Room {
  left: number
  /** The number of characters that each text of the page took when it was last filled in. */
  taken: Map<TemplateText, number>
}

/** The character limit of each page. The key is the object that holds the page's names. */
const rooms = new WeakMap<object, Room>()

function roomOf(names: object) {
  if (!rooms.has(names)) rooms.set(names, { left: roomForValues, taken: new Map() })
  return rooms.get(names)!
}

/** Makes a part of a page that has its own object of names count towards the limit of the page. */
export const shareRoom = (page: object, part: object) => void rooms.set(part, roomOf(page))

/**
 * Fills in a text of a page. All texts of a page share one character limit: a thousand long ones would
 * freeze the app.
 */
export function fillInPage(template: TemplateText, names: object): string {
  const room = roomOf(names)
  room.left += room.taken.get(template) ?? 0
  const text = fillTemplate(template, names, room.left)
  room.left -= text.length
  room.taken.set(template, text.length)
  return text
}
