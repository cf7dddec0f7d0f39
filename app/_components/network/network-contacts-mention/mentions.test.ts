import { expect, it } from 'vitest'
import { decode, encode, insertMention, searchAt, updateMentions } from './mentions'

// Returns the text that the user has typed, and the position of the caret, which is written as "|".
const typed = (text: string) => [text.replace('|', ''), text.indexOf('|')] as const
const stored = 'Hi @[Zoë Ünal:7] and @[Al:8]'

it.each([
  ['typing before the mentions', 'Oh, |Hi @Zoë Ünal and @Al', `Oh, ${stored}`],
  [
    'typing an "@" right before a mention',
    'Hi @|@Zoë Ünal and @Al',
    'Hi @@[Zoë Ünal:7] and @[Al:8]',
  ],
  ['typing an "l" right after the mention "@Al"', 'Hi @Zoë Ünal and @All|', `${stored}l`],
  ['deleting a letter of a mention', 'Hi @Zo| Ünal and @Al', 'Hi @Zo Ünal and @[Al:8]'],
  ['deleting the end of a mention and the word after it', 'Hi @Zoë Ün| @Al', 'Hi @Zoë Ün @[Al:8]'],
  [
    'an on-screen keyboard that replaces a mention with the same text',
    'Hi @Zoë Ünal| and @Al',
    stored,
  ],
  ['deleting the whole text', '|', ''],
])(
  'when the user edits a text, removes the mentions that change and keeps the others. Edit: %s',
  (_, text, expected) =>
    expect(encode(updateMentions(decode(stored), ...typed(text)))).toBe(expected),
)

it.each([
  ['@Zoë|', 'Zoë'],
  ['to\n@Zoë Ün| today', 'Zoë Ün'],
  ['@Zoë Ünal is|', undefined],
  ['noor@example|', undefined],
  ['@|', undefined],
])(
  'searches for the name that is typed between "@" and the caret "|", if there is one: %j searches for %s',
  (text, q) => {
    const [body, caret] = typed(text)
    expect(searchAt(decode(body), caret)?.q).toBe(q)
  },
)

it('inserts a mention of the chosen person before another mention, and stops searching for the name', () => {
  const shown = decode('@N and @[Al:8]')
  const chosen = insertMention(shown, searchAt(shown, 2)!, { id: '41', label: 'Noor' })
  expect(encode(chosen.shown)).toBe('@[Noor:41] and @[Al:8]')
  expect(chosen.caret).toBe(6)
  expect(searchAt(chosen.shown, 9)).toBeUndefined()
})
