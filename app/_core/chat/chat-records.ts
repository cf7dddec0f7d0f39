import type { FileObject } from '../files/file-object'

export type Id = string | number

export interface ChatPerson {
  id?: Id
  name?: string
  firstname?: string
  fullName?: string
  /** The file id of the person's picture. */
  avatar?: number
  online?: boolean
}

export interface ChatUpload extends FileObject {
  /** How much of the file has been uploaded, in percent. */
  progress: number
  isPending: boolean
  isFinished: boolean
}

export interface ChatMessage {
  /**
   * The id that the broker gives to the message. A message whose file is still being uploaded has none
   * yet.
   */
  token?: Id
  roomId?: Id
  from?: ChatPerson | Id
  to?: ChatPerson | Id
  /**
   * When the message was sent, in ISO 8601. Parse these dates to compare them, because their formats
   * differ.
   */
  at?: string
  message?: string
  file?: number
  /** The type of the attached file: "IMAGE", "VIDEO", "AUDIO" or "OTHER". */
  fileType?: string
  /** Whether the user has written the message. */
  you?: boolean
  /** Identifies a message that was sent from this device, also before the broker has given it a `token`. */
  uuid?: string
  upload?: ChatUpload
  /** The `token` of the last message of the room when the upload of this message's file began. */
  after?: Id
  /** How often the chat has tried to recover this message, because it may have been lost with the connection. */
  recoveries?: number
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
