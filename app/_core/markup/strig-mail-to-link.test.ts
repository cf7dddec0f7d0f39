import { expect, it } from 'vitest'
import { strigMailToLink } from './strig-mail-to-link'

it.each([
  ['Write to A.b+c@example.org.', 'Write to [mailto:A.b+c@example.org].'],
  [
    'See HTTPS://example.org/a?b=1, or ftp://example.org.',
    'See [HTTPS://example.org/a?b=1], or [ftp://example.org].',
  ],
  ['https://example.org/?to=a@example.org', '[https://example.org/?to=a@example.org]'],
  ['<a href="javascript://x">a@b</a>', '<a href="javascript://x">a@b</a>'],
  [null, ''],
])('finds the email addresses and URLs in the text %s', (text, marked) => {
  const pieces = strigMailToLink(text).map(({ text, href }) => (href ? `[${href}]` : text))
  expect(pieces.join('')).toBe(marked)
})
