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
  /** Its identity at the broker. A file on its way has none yet. */
  token?: Id
  roomId?: Id
  from?: ChatPerson | Id
  to?: ChatPerson | Id
  /** In ISO 8601, of more than one form: compare it as a time. */
  at?: string
  message?: string
  file?: number
  /** "IMAGE", "VIDEO", "AUDIO" or "OTHER". */
  fileType?: string
  /** It is the user's own. */
  you?: boolean
  /** Of a message that began as a placeholder; it stays when that becomes the stored one. */
  uuid?: string
  upload?: ChatUpload
}

export type StoredMessage = ChatMessage & { token: Id }

/** What the broker tells of a conversation. */
export interface ConversationRecord {
  roomId: Id
  name?: string
  avatar?: number
  participants?: ChatPerson[]
  /** The other person. */
  roster?: ChatPerson
  lastMessage?: ChatMessage
}

/** The broker names a person by their record, or only by their id. */
export const personId = (person?: ChatPerson | Id) =>
  typeof person === 'object' ? person.id : person
