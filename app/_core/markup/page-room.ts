import { fillTemplate, roomForValues, type TemplateText } from './template-text'

interface Room {
  left: number
  /** By each of the page's texts, when it was last filled in. */
  taken: Map<TemplateText, number>
}

/** A page is known by its names. */
const rooms = new WeakMap<object, Room>()

/** Fills in a text of a page. They all share one room: a thousand long ones would freeze the app. */
export function fillInPage(template: TemplateText, names: object): string {
  const room = rooms.get(names) ?? { left: roomForValues, taken: new Map() }
  rooms.set(names, room)
  room.left += room.taken.get(template) ?? 0
  const text = fillTemplate(template, names, room.left)
  room.left -= text.length
  room.taken.set(template, text.length)
  return text
}
