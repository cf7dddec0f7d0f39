import type { Platform } from '../platform.ts'
import { type ChatMessage, roomOf } from '../records/chat.ts'
import type { Person } from '../records/people.ts'
import type { Records } from '../records/records.ts'

/** Returns the people with whom a person can chat: all other approved members of the hub. */
export const othersOf = ({ people, members }: Records, { id }: Person) =>
  people.filter(
    (other) =>
      other.id !== id &&
      members.some(({ personId, rights }) => personId === other.id && rights.approved),
  )

/** Returns the person with whom somebody shares a chat room. Throws if they do not belong to the room. */
export function otherIn({ people }: Records, roomId: unknown, { id }: Person) {
  const other = people.find((other) => other.id !== id && roomOf(id, other.id) === roomId)
  if (!other) throw new Error('FORBIDDEN')
  return other
}

export const haveRoom = ({ chat }: Records, one: Person, other: Person) =>
  chat.rooms.some((room) => room.includes(one.id) && room.includes(other.id))

export function openRoom(records: Records, one: Person, other: Person) {
  if (!haveRoom(records, one, other)) records.chat.rooms.push([one.id, other.id])
}

/** Returns the messages of a chat room, the newest first. */
export const messagesOf = ({ chat }: Records, roomId: unknown): ChatMessage[] =>
  chat.messages
    .filter((message) => message.roomId === roomId)
    .sort((one, other) => Date.parse(other.at) - Date.parse(one.at))

export function showPerson({ records, broker }: Platform, person: Person) {
  const { id, name, firstname, fullName, avatar } = person
  const online = id === records.chat.partner.id || broker.connections(id).length > 0
  return { id, name, firstname, fullName, avatar, online }
}

/** Returns a conversation as `reader` sees it, with the other person's name and avatar. */
export function showConversation(platform: Platform, reader: Person, other: Person) {
  const roomId = roomOf(reader.id, other.id)
  return {
    roomId,
    name: other.name,
    avatar: other.avatar,
    participants: [other, reader].map((person) => showPerson(platform, person)),
    roster: showPerson(platform, other),
    lastMessage: messagesOf(platform.records, roomId)[0] ?? null,
  }
}
