import { randomUUID } from 'node:crypto'
import type { Platform } from '../platform.ts'
import { type ChatMessage, roomOf } from '../records/chat.ts'
import type { Person } from '../records/people.ts'
import { paginationHeader } from '../rules/paging.ts'
import {
  haveRoom,
  messagesOf,
  openRoom,
  otherIn,
  othersOf,
  showConversation,
  showPerson,
} from './chat-rooms.ts'
import { type Connection, sendMessage } from './connection.ts'
import type { MessageContext, Body } from './messages.ts'

type Content = Pick<ChatMessage, 'message' | 'file' | 'fileType'>

function check(isSound: unknown): asserts isSound {
  if (!isSound) throw new Error('BAD_REQUEST')
}

const isCount = (value: unknown): value is number => Number.isInteger(value) && Number(value) >= 0
const isTime = (value: unknown): value is string =>
  typeof value === 'string' && !Number.isNaN(Date.parse(value))

/**
 * Replies to a request of the chat. Only the connection that sent the request gets the reply, not the user's
 * other connections.
 */
function reply(
  { connection }: MessageContext,
  topic: string,
  { uuid }: Body,
  body: unknown,
  headers = {},
) {
  const all = { 'X-Orvn-Uuid': String(uuid), ...headers }
  sendMessage(connection, `/user/topic/${topic}`, JSON.stringify(body), all)
}

function replyPage(
  context: MessageContext,
  topic: string,
  body: Body,
  list: unknown[],
  sort: string,
) {
  const { limit, page = 0 } = body
  check(isCount(limit) && limit > 0 && isCount(page))
  const elements = list.slice(page * limit, (page + 1) * limit)
  const pagination = paginationHeader({ limit, page, elements }, list.length, sort)
  reply(context, topic, body, elements, { 'X-Orvn-Pagination': pagination })
}

export function conversations(body: Body, context: MessageContext) {
  const { platform, sender } = context
  const { records } = platform
  const show = (other: Person) => showConversation(platform, sender, other)
  const { profileId, query } = body

  if (profileId !== undefined) {
    const found = records.people.filter(({ id }) => id === Number(profileId) && id !== sender.id)
    for (const other of found) openRoom(records, sender, other)
    return reply(context, 'chat_conversations', body, found.map(show))
  }
  check(query === undefined || typeof query === 'string')
  const found = query
    ? othersOf(records, sender).filter(({ name }) =>
        name.toLowerCase().includes(query.trim().toLowerCase()),
      )
    : records.people.filter((other) => other !== sender && haveRoom(records, sender, other))
  replyPage(context, 'chat_conversations', body, found.map(show), 'id: ASC')
}

export function history(body: Body, context: MessageContext) {
  const { records } = context.platform
  const { roomId, at } = body
  otherIn(records, roomId, context.sender)
  check(at === undefined || isTime(at))
  const older = messagesOf(records, roomId).filter(
    (message) => !at || Date.parse(message.at) < Date.parse(at),
  )
  replyPage(context, 'chat_history', body, older, 'at: DESC')
}

export function messages(body: Body, context: MessageContext) {
  const { platform, sender, connection } = context
  const receiver = otherIn(platform.records, body.roomId, sender)
  const stored = post(platform, sender, receiver, contentOf(body, platform), connection)
  reply(context, 'chat_messages', body, stored)
  answerAsPartner(platform, receiver, sender)
}

function contentOf({ message, at, file, fileType }: Body, { records }: Platform): Content {
  if (typeof message === 'string' && message.trim()) return { message }
  const record = records.files.find(({ id }) => id === file)
  check(isTime(at) && record && record.type === fileType)
  return { file: record.id, fileType: record.type }
}

/**
 * Stores a chat message and sends it to both people in the room, on all connections except the one that it
 * came from.
 */
function post(platform: Platform, from: Person, to: Person, content: Content, by?: Connection) {
  const { records, broker } = platform
  const roomId = roomOf(from.id, to.id)
  // Give each message of a room a different time, because the app requests older messages by their time.
  const [last] = messagesOf(records, roomId)
  const at = new Date(Math.max(Date.now(), last ? Date.parse(last.at) + 1 : 0)).toISOString()
  const message = { token: randomUUID(), roomId, from: from.id, to: to.id, at, ...content }
  openRoom(records, from, to)
  records.chat.messages.push(message)

  // Send the sender's name and picture with a new message. Messages in the history contain only the sender's
  // id.
  const shown = { ...message, from: showPerson(platform, from) }
  for (const each of [...broker.connections(from.id), ...broker.connections(to.id)]) {
    if (each !== by) sendMessage(each, '/user/topic/chat_messages', JSON.stringify(shown))
  }
  return shown
}

/**
 * Sends a chat message in the name of a person, so that a test can simulate the other side of a conversation.
 */
export function writeAs(platform: Platform, from: number, to: number, message: string) {
  const person = (wanted: number) => platform.records.people.find(({ id }) => id === wanted)!
  post(platform, person(from), person(to), { message })
}

function answerAsPartner(platform: Platform, receiver: Person, sender: Person) {
  const { records, broker } = platform
  const { id, delay, answers } = records.chat.partner
  if (receiver.id !== id || broker.connections(id).length > 0) return
  const answer = answers.shift()
  if (!answer) return
  answers.push(answer)
  // Send the automatic answer after a delay, unless the platform was reset in the meantime.
  setTimeout(() => platform.records === records && writeAs(platform, id, sender.id, answer), delay)
}
