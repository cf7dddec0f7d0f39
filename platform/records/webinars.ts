import type { Webinar, WebinarStatus } from '../../app/_core/data/records/webinar.ts'
import { type EventRecord, events } from './events.ts'
import { encodingVideo, heartRhythmVideo } from './files.ts'
import { pictures } from './pictures.ts'
import { crowd, type RegistrantRecord, registrationFields } from './registrants.ts'

export interface PanelistRecord {
  token: string
  host: boolean
  /** The panelist's person id. Undefined for panelists who were invited by email address. */
  personId?: number
  email?: string
  firstname?: string
  lastname?: string
}

export interface PollRecord {
  token: string
  question: string
  status: 'PENDING' | 'OPEN' | 'CLOSED'
  /**
   * The answers that people can choose in the poll. The `votes` of an answer are the ids of the people who
   * chose it.
   */
  options: { token: string; option: string; votes: number[] }[]
}

type Told = 'token' | 'topic' | 'description' | 'startAt' | 'duration' | 'posterFileId' | 'chatRoom'

export interface WebinarRecord extends Pick<Webinar, Told | 'registrationFields'> {
  status: WebinarStatus
  /** Whether a panelist has opened the webinar's meeting. */
  isMeetingStarted: boolean
  /** A new poster image that is still being processed. It replaces the old one at the time `from`, in ms. */
  nextPoster?: { id: number; from: number }
  /** The file ids of the webinar's recordings. */
  recordings: number[]
  panelists: PanelistRecord[]
  registrants: RegistrantRecord[]
  polls: PollRecord[]
  /** The questions that the audience has sent to the webinar's chat room. */
  questions: { personId: number; message: string }[]
}

/** Creates the webinar of an event. */
export const webinarFor = ({ slug, content, startsAt }: EventRecord): WebinarRecord => ({
  token: slug,
  topic: content.title,
  description: content.excerpt,
  startAt: startsAt,
  duration: 'PT1H30M',
  status: 'SCHEDULED',
  isMeetingStarted: false,
  recordings: [],
  panelists: [],
  registrants: [],
  polls: [],
  questions: [],
})

const of = (slug: string) => webinarFor(events.find((event) => event.slug === slug)!)

/** Creates the panelists of a webinar. The first one is the host. */
const panel = (...people: number[]) =>
  people.map((personId, index) => ({ token: `panelist-${personId}`, personId, host: index === 0 }))

function poll(
  [token, status]: [string, PollRecord['status']],
  question: string,
  votes: Record<string, number>,
): PollRecord {
  const voters = crowd(45).map(({ personId }) => personId!)
  const options = Object.entries(votes).map(([option, count], index) => ({
    token: `${token}-${index + 1}`,
    option,
    votes: voters.splice(0, count),
  }))
  return { token, status, question, options }
}

export const webinars: WebinarRecord[] = [
  {
    ...of('pain-without-words'),
    posterFileId: pictures.dementia,
    panelists: [
      ...panel(44, 42, 43, 45),
      {
        token: 'panelist-guest',
        host: false,
        email: 'hilde@example.com',
        firstname: 'Hilde',
        lastname: 'Vos',
      },
    ],
    registrants: crowd(45),
    registrationFields,
    polls: [
      poll(['look', 'PENDING'], 'Where do you look first?', {
        'At the face': 0,
        'At the hands': 0,
      }),
    ],
  },
  {
    ...of('night-shift-live'),
    status: 'LIVE',
    isMeetingStarted: true,
    posterFileId: pictures.lastPhase,
    chatRoom: { roomId: 'room-night-shift-live' },
    panelists: panel(42, 43),
    registrants: crowd(18),
    polls: [
      poll(['nights', 'CLOSED'], 'How many nights in a row?', { Two: 3, Four: 9, Seven: 4 }),
      poll(['awake', 'CLOSED'], 'What keeps you awake?', { Coffee: 11, 'The bell': 5 }),
      poll(['hour', 'OPEN'], 'Which hour is the hardest?', { Midnight: 1, Three: 6, Five: 3 }),
    ],
  },
  { ...of('family-evening'), status: 'READY', panelists: panel(44, 43), registrants: crowd(7) },
  {
    ...of('rhythm-of-a-heart'),
    status: 'FINISHED',
    posterFileId: pictures.firstAid,
    recordings: [heartRhythmVideo, encodingVideo],
    panelists: panel(42),
    registrants: crowd(12),
  },
  { ...of('new-pill-trolley'), status: 'CANCELED', posterFileId: pictures.medication },
]
