import { expect, it } from 'vitest'
import { codeAt } from './one-time-code'

it.each([
  [59, '287082'],
  [1111111109, '081804'],
  [20000000000, '353130'],
])('knows what an authenticator shows after %s seconds', (seconds, code) => {
  expect(codeAt('GEZDGNBVGY3TQOJQGEZDGNBVGY3TQOJQ', seconds * 1000)).toBe(code)
})
