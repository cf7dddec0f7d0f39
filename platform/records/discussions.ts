import { inDays } from './days.ts'

/** A message on the discussion board of a step. */
export interface ArgumentRecord {
  id: number
  topicId: number
  personId: number
  /** The message that it answers. */
  parent?: number
  level: number
  body: string
  createdAt: string
}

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

/** By step: what it has boards for. */
export const topics = [
  { id: 61, stepId: 1204, state: 'OPEN', content: { subject: 'Have you ever had to do it?' } },
]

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
]
