import { expect, it } from 'vitest'
import { userNamePattern } from './user-name'

it.each([
  ['+3212345678', true],
  ['0032123456789', true],
  ['+112345678901234', true],
  ['+1123456789012345', false],
  ['+1', false],
  ['0470123456', false],
  ['+32 470 12', false],
  ['noor@example.org', true],
  ['noor.c@[10.0.0.1]', true],
  ['"noor c"@example.org', true],
  ['noor c@example.org', false],
  ['noor@example', false],
  ['noor', false],
])('accepts %s as a user name: %s', (name, isUserName) => {
  expect(userNamePattern.test(name)).toBe(isUserName)
})
