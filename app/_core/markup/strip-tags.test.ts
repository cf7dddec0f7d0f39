// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { stripTags } from './strip-tags'

it('returns the text of HTML without its tags and styles', () => {
  const html =
    '<style>p { color: red }</style><p>Fish &amp; <b>chips</b><img src="x" alt="a"></p> 1 < 2'
  expect(stripTags(html)).toBe('Fish & chips 1 < 2')
})
