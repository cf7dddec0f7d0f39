import { afterEach, expect, it } from 'vitest'
import { computed } from 'vue'
import { textsInUse, translate, translateCounted } from './translate'

afterEach(() => void (textsInUse.value = {}))

it.each([
  ['a text of the table in use', 'BACK', undefined, 'Terug'],
  ['English, when the table lacks it', 'CORE.POPUP_CONFIRM.CONFIRM', undefined, 'Confirm'],
  ['the key, when nobody knows it', 'Ravelinde', undefined, 'Ravelinde'],
  ['no part of the table itself', 'constructor', undefined, 'constructor'],
  ['an empty text as it is', 'FEMALE', undefined, ''],
  ['an empty text instead of English', 'NEXT', undefined, ''],
  ['a key with more keys below it', 'NO_EVENTS_AVAILABLE', undefined, 'No Events Available'],
  ['the values in English too', 'SEARCH.QUERY', { query: 'CPR' }, 'Showing results for: CPR'],
  ['each value wherever it stands', 'ALL', { a: 0, b: '$&' }, '0$&0'],
  ['nothing for a value that is not there', 'ALL', {}, ''],
  ['other signs as they are', 'SIGNS', { a: 1 }, '{a} @:b | {{ }} {{a.b}}'],
])('translate returns %s', (_, key, values, text) => {
  textsInUse.value = {
    BACK: 'Terug',
    NEXT: '',
    ALL: '{{a}}{{ b }}{{ a}}',
    SIGNS: '{a} @:b | {{ }} {{a.b}}',
  }
  expect(translate(key, values)).toBe(text)
})

const comments = 'SOCIALNETWORK_COMMENTS'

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
  textsInUse.value = { BACK: 'Terug' }
  expect(label.value).toBe('Terug')
})
