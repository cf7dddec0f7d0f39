import { expect, it } from 'vitest'
import { toReply } from './survey-reply'

it.each([
  ['OPENTEXT', 'Ward 3', { answer: 'Ward 3' }],
  ['OPENTEXT', '', {}],
  ['MULTIPLE_CHOICE', 'n7', { answerId: 'n7' }],
  // Some services count the options from 0.
  ['MULTIPLE_CHOICE', 0, { answerId: 0 }],
  ['MULTIPLE_CHOICE', undefined, {}],
] as const)('sends the answer to a question of type %s, %o, as %o', (type, entry, reply) => {
  expect(toReply({ id: 91, type }, entry)).toEqual({ id: 91, ...reply })
})
