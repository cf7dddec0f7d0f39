import { expect, it } from 'vitest'
import { htmlToPlainText } from './html-to-plain-text'

it.each([
  ['<p>Hello</p>\n<p class="a">world</p>', 'Hello world'],
  ['  Fish &amp;\tchips ', ' Fish &amp; chips '],
  ['1 < 2 > 0', '1 0'],
])('converts %j to plain text', (html, text) => {
  expect(htmlToPlainText(html)).toBe(text)
})
