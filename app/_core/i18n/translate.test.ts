/*
 * Checks how a key becomes a shown text: first from the current language's table, then from the
 * English one, then the key itself. Each test fills the shared `textsInUse` and reads the result
 * through `translate` or `translateCounted`.
 */
import { afterEach, expect, it } from 'vitest'
import { computed } from 'vue'
import { textsInUse, translate, translateCounted } from './translate'

// The ref belongs to the module, so a table left in it would reach the next test.
afterEach(() => void (textsInUse.value = {}))

it.each([
  ['the text in the current language', 'BACK', undefined, 'Terug'],
  [
    'the English text if the current language lacks it',
    'CORE.POPUP_CONFIRM.CONFIRM',
    undefined,
    'Confirm',
  ],
  ['the key itself if there is no text for it', 'Ravelinde', undefined, 'Ravelinde'],
  [
    'the key itself if it is "constructor", which every object has',
    'constructor',
    undefined,
    'constructor',
  ],
  ['an empty English text', 'FEMALE', undefined, ''],
  ['an empty text of the current language instead of the English one', 'NEXT', undefined, ''],
  [
    'the text of a key with which other keys begin',
    'NO_EVENTS_AVAILABLE',
    undefined,
    'No Events Available',
  ],
  [
    'an English text with the value of its placeholder',
    'SEARCH.QUERY',
    { query: 'CPR' },
    'Showing results for: CPR',
  ],
  ['a text with the value of a placeholder wherever that occurs', 'ALL', { a: 0, b: '$&' }, '0$&0'],
  ['a text without its placeholders if they have no values', 'ALL', {}, ''],
  ['a text with invalid placeholders unchanged', 'SIGNS', { a: 1 }, '{a} @:b | {{ }} {{a.b}}'],
])('translate returns %s', (_, key, values, text) => {
  // In "ALL", `a` is 0 and must not count as missing, and "$&" must be inserted literally. "SIGNS"
  // holds near misses: single braces, an empty name and a name with a dot.
  textsInUse.value = {
    BACK: 'Terug',
    NEXT: '',
    ALL: '{{a}}{{ b }}{{ a}}',
    SIGNS: '{a} @:b | {{ }} {{a.b}}',
  }
  expect(translate(key, values)).toBe(text)
})

const comments = 'SOCIALNETWORK_COMMENTS'

// In the last row the plural is not the English one, so "Reacties" is kept rather than mixed with
// the English "Comment".
it.each([
  [1, {}, 'Comment'],
  [0, {}, 'Comments'],
  [1, { [comments]: 'Reacties', [`${comments}.ONE`]: 'Reactie' }, 'Reactie'],
  [1, { [comments]: 'Reacties' }, 'Reacties'],
])(
  'for the count %i and the translated texts %j, translateCounted returns "%s"',
  (count, table, word) => {
    textsInUse.value = table
    expect(translateCounted(comments, count)).toBe(word)
  },
)

it('updates a shown text when the language changes', () => {
  const label = computed(() => translate('BACK'))
  expect(label.value).toBe('Back')
  // Assign a new object: the ref is shallow, so changing a field would not update the label.
  textsInUse.value = { BACK: 'Terug' }
  expect(label.value).toBe('Terug')
})
