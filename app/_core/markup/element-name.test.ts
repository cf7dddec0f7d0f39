import { expect, it } from 'vitest'
import { plainSelector } from './element-name'

it.each([
  ['.video-bar', '.video-bar'],
  ['#bar', '#user-content-bar, #bar'],
  [`img[src*='access_token=c'] ~ .bar`, undefined],
  [`.bar:has(img[src*='access_token=c'])`, undefined],
  ['.1', undefined],
  [true, undefined],
])('accepts only a plain id or class as a selector: %s becomes %s', (input, selector) =>
  expect(plainSelector(input)).toBe(selector),
)
