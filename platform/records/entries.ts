/*
 * Joins the entries of three networks into one list: the corridor's, then those of 502 and 503.
 */
import { corridor } from './entries/corridor.ts'
import { type EntryRecord, entryCreatorFor } from './entries/entry.ts'

const inCircle = entryCreatorFor(502)
/**
 * An entry without a `feedId`, such as t-1, belongs to the network's global feed; t-2 and t-3 go
 * to feeds 602 and 603.
 */
const inTeam = entryCreatorFor(503)

export const entries: EntryRecord[] = [
  ...corridor,
  inCircle('e-2', 44, -3, 'Bring your case for Thursday: one page, no diagnosis. #cases'),
  inTeam('t-1', 42, -1, 'The drill is on Friday. I will not say at what time. #drill'),
  inTeam('t-2', 41, -2, 'The bag on the second floor needs new gloves.', { feedId: 602 }),
  inTeam('t-3', 42, -5, 'Who brings the dolls to the next afternoon?', { feedId: 603 }),
]

/** Which people follow each other: the person `personId` follows the person `following`. */
export const follows = [
  { personId: 41, following: 42 },
  { personId: 41, following: 44 },
  { personId: 44, following: 41 },
  { personId: 45, following: 41 },
  { personId: 46, following: 45 },
]
