import { expect, it, vi } from 'vitest'
import type { RunningProgram } from '@/_core/data/records/program'
import { reportFault } from '@/_core/reports/report-fault'
import { evaluateSentence } from './evaluate-sentence'
import { evaluateRichText, evaluateText } from './evaluate-text'

vi.mock('@/_core/reports/report-fault')

const answers = {
  a: 2,
  zero: 0,
  no: false,
  below: -3,
  score: 10,
  five: '5',
  padded: ' 007.50 ',
  hex: '0x1F',
  endless: 'Infinity',
  empty: '',
  unset: 'undefined',
  none: null as never,
  d: '2020-01-17T00:00:00',
  midnight: '1970-01-01T00:00:00',
  moment: '2020-01-17T15:05:09',
  name: "O'Brien",
  typed: "{a}$&\\'<b",
  lines: 'one\n"two"\\',
  list: ['a', 'b'],
  twin: 1,
  own: 'x',
}
const choice = (value: string | number, label: string) => ({ value, label })
const program: RunningProgram = {
  token: 't',
  project: {
    startChainId: 'p::list',
    nodeDataArray: [
      { id: 'p::list', type: 'checkbox', values: [choice('a', 'A'), choice('b', 'B')] },
      {
        id: 'p::twin',
        type: 'radio',
        values: [choice(1, 'First'), choice(1, 'Last of {a}'), choice('1', 'Text')],
      },
      { id: 'p::packets', type: 'radio', values: [choice(2, 'Two packets')] },
      { id: 'p::weekly', type: 'radio', values: [choice(2, 'Twice a week')] },
      { id: 'p::rounded', type: 'arithmetic' },
      { id: 'p::own', type: 'radio', values: [choice('x', '<i>I chose {own}</i>')] },
    ],
    history: { weight: [80, 82, 85] },
    reference: { peers: { weight: [70, 75] } },
    formatted: { history: { weight: ['80 kg'] }, reference: { peers: { weight: ['70 kg'] } } },
  },
  log: [
    ['a', 1] as const,
    ...Object.entries(answers),
    ['smokes', 2, 'packets'] as const,
    ['smokes', 2, 'weekly'] as const,
    ['smokes', 2, 'rounded'] as const,
  ].map(([name, value, chainId = name]) => ({
    to: `p::${chainId}`,
    results: [{ name, value, projectId: 'p', chainId }],
  })),
}

it.each([
  ['{a} + { a }', 4],
  ['{a}-{below}', 5],
  ['[{zero}, {no}, {empty}]', [0, false, '']],
  ['[{x} > 5, {a} + {x}, {a} - {x}, {a} * {x}, {unset}]', [false, 2, 2, NaN, undefined]],
  ['[{none} < 5, {none} + 1, {none}]', [false, 1, undefined]],
  ['[{five} + 1, {padded} + 1, {hex} + 1, {endless} + 1]', [6, 8.5, '0x1F1', 'Infinity1']],
  ['[{name}, {typed}, {lines}]', [answers.name, answers.typed, answers.lines]],
  ["[{list}.indexOf('a') > -1, {list}.length]", [true, 2]],
  ['[getWeekday({d}), getHour({moment}), getYear({empty}), getYear({x})]', [5, 15, null, null]],
  ['[{history.weight.last}, {history.weight.first}, {history.weight.1}]', [80, 85, 82]],
  ['{history.weight.LAST}', undefined],
  ['{history.weight.3} || {history.height.last} || {reference.none.weight.0}', undefined],
  ['{HISTORY.weight.last} - {reference.peers.weight.first}', 5],
  ['', undefined],
])('computes the expression %s in a programme as %j', (sentence, value) => {
  expect(evaluateSentence(program, sentence)).toEqual(value)
})

it.each([
  ['{{ {a} + {a} }} {{{a}}} print({a})', '4 2 2'],
  ['{x} {zero} {no}', 'undefined 0 false'],
  ['{{ round({score} / 3, 1) }}', '3.3'],
  ['{d} / {{ {d} }}', 'Jan 17, 2020 / 2020-01-17T00:00:00'],
  ['{midnight} / {moment}', '12:00:00 AM / Jan 17, 2020 3:05:09 PM'],
  ['{list} {{ {list} }} {twin}', 'A, B ["a","b"] Last of 2'],
  ['{own}', '<i>I chose x</i>'],
  ['{smokes}', 'Twice a week'],
  ['{history.weight.last}, {reference.peers.weight.0}', '80 kg, 70 kg'],
  ['{typed} {{ {typed} }}', `${answers.typed} ${answers.typed}`],
])('shows the text "%s" of a programme as "%s"', (text, shown) =>
  expect(evaluateText(program, text)).toBe(shown),
)

it("keeps the author's markup and escapes answers", () => {
  expect(evaluateRichText(program, "{{ '<i>' + {typed} }}")).toBe('<i>{a}$&#38;\\&#39;&#60;b')
  expect(evaluateRichText(program, '{own} {name}')).toBe('<i>I chose x</i> O&#39;Brien')
})

it('shows the text around an invalid expression, and reports the expression once without the answers', () => {
  const text = 'Dear {{ {name} + ( }}, welcome'
  evaluateText(program, text)
  expect(evaluateText(program, text)).toBe('Dear undefined, welcome')
  expect(vi.mocked(reportFault).mock.calls).toEqual([
    ['Unreadable sentence: {name} + (', 'programme'],
  ])
})
