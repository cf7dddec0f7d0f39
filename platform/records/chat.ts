import { tune } from '../media/tune.ts'
import { pictures } from './pictures.ts'

/** A chat message as the message broker stores it. */
export interface ChatMessage {
  token: string
  roomId: string
  from: number
  to: number
  at: string
  message?: string
  file?: number
  fileType?: string
}

/**
 * Returns the id of the chat room of two people. It consists of their ids, so it is known before anybody has
 * opened the room.
 */
export const roomOf = (one: number, other: number) =>
  `room-${Math.min(one, other)}-${Math.max(one, other)}`

const [noor, tomas, amira, ingrid] = [41, 42, 43, 44]

type Said = [from: number, what: string | Pick<ChatMessage, 'file' | 'fileType'>]

/**
 * Creates the messages between Noor and another person. `endedAgo` is the age of the last message, and `pace`
 * the time between two messages, both in minutes.
 */
const talk = (other: number, endedAgo: number, pace: number, lines: Said[]): ChatMessage[] =>
  lines.map(([from, what], index) => ({
    token: `message-${other}-${index}`,
    roomId: roomOf(noor, other),
    from,
    to: from === noor ? other : noor,
    at: new Date(
      Date.now() - (endedAgo + (lines.length - 1 - index) * pace) * 60_000,
    ).toISOString(),
    ...(typeof what === 'string' ? { message: what } : what),
  }))

/** Questions by Tomas with Noor's answers. Their conversation repeats them until it fills several pages. */
const drill = [
  ['Somebody lies on the floor. What comes first?', 'I look whether it is safe, for me too.'],
  ['They do not answer. And now?', 'Call for help, tilt the head, check the breathing.'],
  ['For how long do you check?', 'Ten seconds at most.'],
  ['No normal breathing. Who do you call?', '112, on the speaker, and I send for the AED.'],
  ['How deep do you push?', 'Five to six centimetres.'],
  ['And how fast?', '100 to 120 a minute.'],
  ['How many pushes to how many breaths?', 'Thirty to two.'],
  ['A resident chokes but still coughs.', 'I let them cough, and stay with them.'],
  ['The cough stops.', 'Five blows on the back, then five thrusts.'],
  ['Hot tea over a hand.', 'Lukewarm water for twenty minutes. No ice, no ointment.'],
  ['A drooping mouth at breakfast.', 'Face, arm, speech, and I note the time. Then 112.'],
] as const

const round = (opening: string, closing: string): Said[] => [
  [tomas, opening],
  ...drill.flatMap(([question, answer]): Said[] => [
    [tomas, question],
    [noor, answer],
  ]),
  [tomas, closing],
]

const chatMessages: ChatMessage[] = [
  ...talk(tomas, 25, 95, [
    [noor, 'Hello Tomas, would you question me before the exam?'],
    ...round('Gladly. One question at a time, between two shifts.', 'Good, but you had to think.'),
    ...round('Second round, the same questions.', 'Quicker already.'),
    ...round('Last round. No peeking.', 'Not one mistake.'),
    [noor, 'Thank you! Is there anything that I should still read?'],
    [tomas, { file: 9511, fileType: 'OTHER' }],
    [tomas, 'Only this sheet. It hangs in our staff room.'],
    [noor, 'Printed. And where do we meet on Thursday?'],
    [tomas, { file: pictures.academy, fileType: 'IMAGE' }],
    [tomas, 'Here, at half past nine. Bring shoes that you can kneel in.'],
  ]),
  ...talk(ingrid, 26 * 60, 7, [
    [noor, 'Mrs Peeters hardly speaks any more, but she hums all day. Do you have an idea?'],
    [ingrid, 'Hum with her! Try this one while you help her dress, most of her age know it.'],
    [ingrid, { file: tune.id, fileType: 'AUDIO' }],
    [noor, 'She sang the whole second verse. I nearly cried.'],
  ]),
  ...talk(amira, 4 * 24 * 60, 40, [
    [noor, 'My access to Clean hands has run out. Can I get some more time?'],
    [amira, 'Of course. Ask for it on the page of the course, and I will see it at once.'],
  ]),
]

export const chat = {
  /** The chat rooms that somebody has opened, each with the ids of its two people. */
  rooms: [tomas, ingrid, amira].map((other) => [noor, other]),
  messages: chatMessages,
  /** The person who answers chat messages automatically, unless somebody is signed in as him. */
  partner: {
    id: tomas,
    /** The time in ms until the automatic answer is sent. */
    delay: 1500,
    answers: [
      'Good to hear from you. I am on the ward, so I will keep it short.',
      'That makes sense. Shall we look at it on Thursday?',
      'Agreed. You are doing well, you know.',
    ],
  },
}
