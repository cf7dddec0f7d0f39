import { expect, it } from 'vitest'
import type { RunningProgram } from '@/_core/data/records/program'
import { evaluateRichText, evaluateText } from './evaluate-text'

const answers = {
  a: 2,
  five: '5',
  hex: '0x1F',
  d: '2020-01-17T00:00:00',
  typed: "{a}$&\\'<b",
  list: ['a', 'b'],
}
const values = [
  { value: 'a', label: 'A' },
  { value: 'b', label: 'B' },
]
const program: RunningProgram = {
  token: 't',
  project: {
    startChainId: 'p::list',
    nodeDataArray: [{ id: 'p::list', type: 'checkbox', values }],
    history: { weight: [80, 82, 85] },
  },
  log: Object.entries(answers).map(([name, value]) => ({
    to: `p::${name}`,
    results: [{ name, value, projectId: 'p', chainId: name }],
  })),
}

it.each([
  ['{{ {a} + {a} }} {{{a}}} print({a})', '4 2 2'],
  ['{x} {{ {x} > 5 }} {{ {a} + {x} }}', 'undefined false 2'],
  ['{{ {five} + 1 }} {{ {hex} + 1 }}', '6 0x1F1'],
  ['{d} {{ getWeekday({d}) }}', 'Jan 17, 2020 5'],
  ["{list} {{ {list}.indexOf('a') > -1 }}", 'A, B true'],
  [
    '{{ {history.weight.last} }} {{ {history.weight.first} }} {{ {history.weight.LAST} }}',
    '80 85 undefined',
  ],
  ['{typed} {{ {typed} }}', `${answers.typed} ${answers.typed}`],
])('shows %s as %s', (text, shown) => expect(evaluateText(program, text)).toBe(shown))

it("keeps the author's markup, and an answer as text", () => {
  expect(evaluateRichText(program, "{{ '<i>' + {typed} }}")).toBe('<i>{a}$&#38;\\&#39;&#60;b')
})
