import { CHAT_CONSTANTS } from './chat-constants'
import type { Id } from './chat-records'

type Kind = Exclude<keyof typeof CHAT_CONSTANTS.uuids, 'separator'>

const { uuids } = CHAT_CONSTANTS

/** "HISTORY_7": the same for a room's id from the broker and for its text in an address. */
export const idOf = (kind: Kind, part: Id) => uuids[kind] + uuids.separator + part

let last = 0

/** Named after its moment, but never twice the same: two files may be chosen in one millisecond. */
export const newId = (kind: Kind) => idOf(kind, (last = Math.max(Date.now(), last + 1)))
