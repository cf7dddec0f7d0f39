import { expect, it } from 'vitest'
import { toReply } from './survey-reply'

it.each([
  ['OPENTEXT', 'Ward 3', { answer: 'Ward 3' }],
  ['OPENTEXT', '', {}],
  ['MULTIPLE_CHOICE', 'n7', { answerId: 'n7' }],
  // Some services number the options from 0, so 0 is the id of an option and not a missing answer.
  ['MULTIPLE_CHOICE', 0, { answerId: 0 }],
  ['MULTIPLE_CHOICE', undefined, {}],
] as const)(
  'converts the answer to a survey question of type %s from %o to %o',
  (type, entry, reply) => {
    expect(toReply({ id: 91, type }, entry)).toEqual({ id: 91, ...reply })
  },
)
