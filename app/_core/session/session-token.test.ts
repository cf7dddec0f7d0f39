/*
 * Checks that a token with a missing or null `expires_in` gets no end date.
 */
import { expect, it } from 'vitest'
import { parseDate } from './session-token'

it.each([undefined, null])('gives a token no end date if its `expires_in` is %s', (expires_in) => {
  expect(parseDate({ access_token: 'a1', expires_in }).end_date).toBeUndefined()
})
