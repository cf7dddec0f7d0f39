// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { translateMarkup } from './translate-markup'

it('keeps the HTML of a translation, and escapes HTML in its values', () => {
  const name = '<b onclick="steal()">R&D</b>'
  expect(translateMarkup('DASHBOARD.WELCOME.SCHOLAR_MESSAGE', { name })).toMatch(
    /^Welcome to <strong>&lt;b onclick="steal\(\)"&gt;R&amp;D&lt;\/b&gt;<\/strong>\./,
  )
})
