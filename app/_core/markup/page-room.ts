import { fillTemplate, roomForValues, type TemplateText } from './template-text'

interface Room {
  left: number
  /** By each of the page's texts, when it was last filled in. */
  taken: Map<TemplateText, number>
}

/** A page is known by its names. */
const rooms = new WeakMap<object, Room>()

function roomOf(names: object) {
  if (!rooms.has(names)) rooms.set(names, { left: roomForValues, taken: new Map() })
  return rooms.get(names)!
}

/** A part of a page that has names of its own has no room of its own. */
export const shareRoom = (page: object, part: object) => void rooms.set(part, roomOf(page))

/** Fills in a text of a page. They all share one room: a thousand long ones would freeze the app. */
export function fillInPage(template: TemplateText, names: object): string {
  const room = roomOf(names)
  room.left += room.taken.get(template) ?? 0
  const text = fillTemplate(template, names, room.left)
  room.left -= text.length
  room.taken.set(template, text.length)
  return text
}
