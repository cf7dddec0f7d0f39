/*
 * Supplies two discussion boards and their messages. Messages refer to a board by `topicId` and to
 * each other by `parent`, and the helper `argument` derives level and date from its short
 * arguments.
 */
import { inDays } from './days.ts'

/** A message on the discussion board of a step. */
export interface ArgumentRecord {
  id: number
  topicId: number
  personId: number
  /** The id of the message to which this one replies. */
  parent?: number
  /**
   * 0 for a message that starts a thread, 1 for a reply.
   */
  level: number
  body: string
  createdAt: string
}

/**
 * A reply to a reply would also get level 1, since only the presence of `parent` counts. Message
 * 702 names parent 701, so its level is 1 and its date 19 days ago.
 */
const argument = (
  [id, topicId, personId, parent]: [number, number, number, number?],
  days: number,
  body: string,
): ArgumentRecord => ({
  id,
  topicId,
  personId,
  parent,
  level: parent ? 1 : 0,
  body,
  createdAt: inDays(days),
})

/** The topic of each discussion board, with the id of the course step to which the board belongs. */
export const topics = [
  { id: 61, stepId: 1204, state: 'OPEN', content: { subject: 'Have you ever had to do it?' } },
  { id: 62, stepId: 1504, state: 'OPEN', content: { subject: 'A sentence that helped' } },
]

/**
 * Within a topic, messages run from old to new, and a parent stands before its replies.
 */
export const topicArguments: ArgumentRecord[] = [
  argument(
    [701, 61, 45],
    -20,
    'Once, at a bus stop. I counted aloud, and two strangers joined in.',
  ),
  argument([702, 61, 42, 701], -19, 'Counting aloud is half of it. Well done, Lucas.'),
  argument([703, 61, 41], -12, 'Not yet. I walk past the defibrillator every day and say hello.'),
  argument([704, 61, 44], -3, 'In the dining room, in 1998. I still know what was on the menu.'),
  argument([705, 61, 41, 704], -2, 'Was there somebody for you afterwards?'),
  argument([706, 61, 44, 704], -2, 'The cook. She put a plate in front of me and said nothing.'),
  argument(
    [707, 61, 46],
    -2,
    'Twice, both times at night, both times alone. I put the telephone on the floor with the speaker on. The voice of 112 counted with me until the door opened.',
  ),
  argument([708, 61, 42, 707], -1, 'This belongs into the course, Joseph. May I use it?'),
  argument([709, 61, 43], -1, 'Only on the doll. The doll is fine.'),
  argument(
    [710, 61, 45],
    -1,
    'Does anybody know whether the one at Lindehof speaks French as well?',
  ),
  argument([721, 62, 44], -8, '“Tell me what she was like at forty.”'),
  argument([722, 62, 45, 721], -7, 'I tried it. We were late for lunch.'),
]
