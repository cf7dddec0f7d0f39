import { expect, it } from 'vitest'
import { safeLink } from './address'

it.each([
  ['https://example.org/a?b=c', 'https://example.org/a?b=c'],
  ['mailto:desk@example.org', 'mailto:desk@example.org'],
  ['tel:112', 'tel:112'],
  [' java\nscript:alert(1)', undefined],
  ['data:text/html,<script>steal()</script>', undefined],
  ['other-app://open', undefined],
  ['/pages/about', undefined],
  [undefined, undefined],
])('sanitizes the link %j to %j', (text, link) => expect(safeLink(text)).toBe(link))
