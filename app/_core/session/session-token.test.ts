import { expect, it } from 'vitest'
import { parseDate } from './session-token'

it.each([undefined, null])('gives a token whose life is %s no end', (expires_in) => {
  expect(parseDate({ access_token: 'a1', expires_in }).end_date).toBeUndefined()
})
