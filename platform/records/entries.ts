import { inDays } from './days.ts'

/** What somebody wrote in a network. */
export interface EntryRecord {
  token: string
  /** The network's id at the social service. */
  instanceId: number
  personId: number
  body: string
  publishedAt: string
  likes: number[]
  readBy: number[]
}

const entry = (
  token: string,
  [instanceId, personId]: [number, number],
  days: number,
  body: string,
  likes: number[] = [],
): EntryRecord => ({
  token,
  instanceId,
  personId,
  body,
  publishedAt: inDays(days),
  likes,
  readBy: [personId],
})

export const entries: EntryRecord[] = [
  entry(
    'e-5',
    [501, 45],
    -0.2,
    'Who has a trick for compression stockings in summer? My hands give up. #nightshift #tricks',
    [41],
  ),
  entry(
    'e-4',
    [501, 43],
    -1,
    'Two places are free in the resuscitation afternoon. First come, first kneel. #firstaid',
    [42, 45],
  ),
  entry(
    'e-3',
    [501, 46],
    -2,
    'Mr. Willems slept through. So did nobody else, but still. #nightshift',
    [41, 44, 45],
  ),
  entry('e-2', [502, 44], -3, 'Bring your case for Thursday: one page, no diagnosis. #cases'),
  entry(
    'e-1',
    [501, 42],
    -6,
    'Seven exams read this morning. You all call for help first now. #firstaid #proud',
    [41, 43, 44, 45],
  ),
]

/** Who follows whom. */
export const follows = [
  { personId: 41, following: 42 },
  { personId: 41, following: 44 },
  { personId: 44, following: 41 },
  { personId: 45, following: 41 },
  { personId: 46, following: 45 },
]
