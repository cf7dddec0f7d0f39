import { CHAT_CONSTANTS } from './chat-constants'
import type { Id } from './chat-records'

type Kind = Exclude<keyof typeof CHAT_CONSTANTS.uuids, 'separator'>

const { uuids } = CHAT_CONSTANTS

/**
 * Builds an id such as "HISTORY_7". The number 7 and the text "7", which may come from a URL, give the
 * same id.
 */
export const idOf = (kind: Kind, part: Id) => uuids[kind] + uuids.separator + part

let last = 0

/** Creates an id from the current time. It is unique even for two calls in the same millisecond. */
export const newId = (kind: Kind) => idOf(kind, (last = Math.max(Date.now(), last + 1)))
