// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { pretendToken } from '../session/session.testing'
import * as Page from './page'
import * as Values from './values'

it.each<[string, () => unknown, unknown]>([
  ['arrayContains returns false for an empty list', () => Values.arrayContains([1], []), false],
  [
    'arrayContains returns true if the haystack contains one of several items',
    () => Values.arrayContains([1, 2], [3, 2]),
    true,
  ],
  [
    'dateAddDays continues in the next month',
    () => Values.dateAddDays(new Date(2021, 0, 31, 9), 1),
    new Date(2021, 1, 1, 9),
  ],
  [
    'dateAddDays returns undefined for a text',
    () => Values.dateAddDays('2021-01-31', 1),
    undefined,
  ],
  [
    'combineKeysValues combines keys, names and colours into options',
    () => Values.combineKeysValues([1, 2], ['One'], ['red']),
    [{ id: 1, name: 'One', color: 'red' }, { id: 2 }],
  ],
  [
    'generateGuuid returns an id in the form of a UUID',
    Values.generateGuuid,
    expect.stringMatching(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/),
  ],
  [
    'escapeStringForRegex escapes the special characters of a pattern',
    () => Values.escapeStringForRegex('a.b+[c]\\'),
    'a\\.b\\+\\[c\\]\\\\',
  ],
  [
    'sessionStorageGet returns null for an unknown key',
    () => Page.sessionStorageGet('unknown'),
    null,
  ],
  [
    'replaceAccessTokenFromUrl removes the token from a URL for a visitor',
    () => Page.replaceAccessTokenFromUrl('?access_token=a-1&b'),
    '?access_token=&b',
  ],
])('the utility function %s', (_, run, result) => expect(run()).toEqual(result))

it('replaceAccessTokenFromUrl replaces only the first access token in a URL', () => {
  pretendToken('new')
  expect(Page.replaceAccessTokenFromUrl('?access_token=a-1&access_token=b')).toBe(
    '?access_token=new&access_token=b',
  )
})

it('copies markup as plain text, and leaves nothing on the page', () => {
  let copied = ''
  document.execCommand = () => Boolean((copied = String(getSelection())))
  Page.copyToClipboard('<b>{{ name }}</b>')
  expect(copied).toBe('<b>{{ name }}</b>')
  expect(document.body.innerHTML).toBe('')
})
