import type { FileObject } from '../files/file-object'

export type Id = string | number

export interface ChatPerson {
  id?: Id
  name?: string
  firstname?: string
  fullName?: string
  /** A file id. */
  avatar?: number
  online?: boolean
}

export interface ChatUpload extends FileObject {
  /** In percent. */
  progress: number
  isPending: boolean
  isFinished: boolean
}

export interface ChatMessage {
  /** The id at the broker. A message whose file is still being uploaded has none yet. */
  token?: Id
  roomId?: Id
  from?: ChatPerson | Id
  to?: ChatPerson | Id
  /** In ISO 8601, but in several formats: parse the dates to compare them. */
  at?: string
  message?: string
  file?: number
  /** "IMAGE", "VIDEO", "AUDIO" or "OTHER". */
  fileType?: string
  /** Whether the user has written the message. */
  you?: boolean
  /** Identifies a message that was sent from this device, before and after it gets its token. */
  uuid?: string
  upload?: ChatUpload
}

export type StoredMessage = ChatMessage & { token: Id }

/** A conversation as the broker sends it. */
export interface ConversationRecord {
  roomId: Id
  name?: string
  avatar?: number
  participants?: ChatPerson[]
  /** The person with whom the user chats. */
  roster?: ChatPerson
  lastMessage?: ChatMessage
}

/** Returns the id of a person. The broker sends either a record or only the id. */
export const personId = (person?: ChatPerson | Id) =>
  typeof person === 'object' ? person.id : person
