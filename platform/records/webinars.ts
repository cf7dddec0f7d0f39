import type { WebinarProgress } from '../../app/_core/data/records/webinar.ts'

export interface WebinarRecord extends WebinarProgress {
  token: string
  panelists: { token: string; personId: number; host: boolean }[]
  polls: {
    token: string
    question: string
    status: 'PENDING' | 'OPEN' | 'CLOSED'
    options: { token: string; option: string; votes: number[] }[]
  }[]
  /** What was asked in the chat room. */
  questions: { personId: number; message: string }[]
}

export const webinars: WebinarRecord[] = [
  {
    token: 'pain-without-words',
    status: 'SCHEDULED',
    panelists: [
      { token: 'panelist-44', personId: 44, host: true },
      { token: 'panelist-42', personId: 42, host: false },
    ],
    polls: [
      {
        token: 'poll-1',
        question: 'Where do you look first?',
        status: 'PENDING',
        options: [
          { token: 'option-face', option: 'At the face', votes: [] },
          { token: 'option-hands', option: 'At the hands', votes: [] },
        ],
      },
    ],
    questions: [],
  },
]
