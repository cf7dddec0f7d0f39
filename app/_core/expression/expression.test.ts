import { describe, expect, it } from 'vitest'
import { markRaw, reactive } from 'vue'
import { evaluate } from './evaluate'
import { parse } from './parse'

class Person {
  constructor(readonly name: string) {}
  save() {}
}

const names = reactive({
  a: 2,
  word: 'care',
  list: ['x', 'y'],
  hub: { content: { title: 'Ravelinde' }, toString: 'mine', valueOf: 'mine' },
  person: new Person('Ingrid'),
  open: () => 'opened',
  socket: markRaw({ token: 'secret' }),
})
const read = (text: string) => evaluate(parse(text), names)

describe('expressions in pages are evaluated safely', () => {
  it.each<[string, unknown]>([
    ['1 + 2 * 3 - 4 / 2', 5],
    ['(1 + 2) * 3 % 5', 4],
    ['.5e1 + -2 - -3', 6],
    ['10 - 4 - 3', 3],
    [`'O\\'Brien' + " \\u00e9\\n"`, "O'Brien é\n"],
    [`'a' + 1 + 2`, 'a12'],
    ['1 < 2 == true && !false', true],
    [`'10' > 9 && '10' < '9'`, true],
    [`'5' == 5 || false`, true],
    [`'5' === 5`, false],
    ['0 || null || word', 'care'],
    [`'' && word`, ''],
    [`a > 1 ? a > 5 ? 'much' : 'some' : 'none'`, 'some'],
    ['x = a * 2; y = x + 1; [x, y]', [4, 5]],
    ['list[1] + list.length + word[0]', 'y2c'],
    [`list.indexOf('y') > -1 && word.toUpperCase()`, 'CARE'],
    ['hub.content.title', 'Ravelinde'],
    ['hub.content.title()', 'Ravelinde'],
    [' ', undefined],
  ])('calculates the value of the expression %s', (text, value) =>
    expect(read(text)).toEqual(value),
  )

  it.each<[string, unknown]>([
    ['missing + 5', 5],
    ['5 + missing', 5],
    [`'Hello ' + null`, 'Hello '],
    ['missing + missing', undefined],
    ['missing - 3', -3],
    ['-missing', -0],
    ['missing * 2', NaN],
    ['missing > 5', false],
    ['null < 5 || null >= 0 || [null] < 5', false],
    [`getHour('') < 5`, false],
    ['null / 2', NaN],
    [`dateNew('') - dateNew('2020-03-01')`, NaN],
    ['missing.member.of[3]()', undefined],
    ['missing(1)', undefined],
  ])('evaluates an expression with missing values without an error: %s', (text, value) =>
    expect(read(text)).toEqual(value),
  )

  it.each<[string, unknown]>([
    ['round(2.123456, 2)', 2.12],
    ['round(2.5)', 3],
    ['round(-2.5)', -3],
    [`round('7.25 kg', 1)`, 7.3],
    [`round('kg')`, NaN],
    [`getWeekday('2020-01-17T00:00:00')`, 5],
    [`getMonth('2020-01-17')`, 1],
    [`getHour('1970-01-01T15:04:05Z')`, 15],
    [`getDay('')`, null],
    [`getDay('soon')`, NaN],
    [`dateNew('2020-03-01').getMonth()`, 2],
    [`dateNew('2020-03-02') - dateNew('2020-03-01')`, 86_400_000],
  ])('calculates the value of an expression that calls functions: %s', (text, value) =>
    expect(read(text)).toEqual(value),
  )

  it.each([
    'word.constructor',
    `word['constructor']`,
    `list['__proto__']`,
    'constructor',
    '__proto__',
    'hasOwnProperty',
    `round.constructor('return 1')()`,
    `word.replace.constructor('return 1')()`,
    `list.map(round)`,
    `word.repeat(1e9)`,
    'open',
    'open()',
    'person.save',
    'person.save()',
    'socket.token',
    'hub + 1',
    'hub == 1',
    `word[hub]`,
  ])('returns undefined if an expression tries to access anything but data: %s', (text) =>
    expect(read(text)).toBeUndefined(),
  )

  it.each([
    ...[
      'a b',
      '1 +',
      '(1',
      'a = ',
      'hub.content.title = 1',
      '9c',
      '#',
      `'open`,
      'a | b',
      '{a 1}',
    ].map((text) => [text, text]),
    ['with 100,000 minus signs', '-'.repeat(1e5) + '1'],
  ])('throws when it parses the invalid expression %s', (_, text) =>
    expect(() => parse(text)).toThrow(),
  )

  const doubled = (start: string, step: string, times: number) =>
    `x = ${start}; ${`x = ${step}; `.repeat(times)}`

  it.each([
    ['lists that are nested 20 times', `${doubled('[1]', '[x, x]', 20)} 1`],
    ['a list that is doubled 20 times', `${doubled('[1]', 'x.concat(x)', 20)} 1`],
    ['a text that is doubled 20 times', `${doubled('word', 'x + x', 20)} 1`],
    ['a text that `join` multiplies 20 times', `${doubled('word', '[1, 2, 3].join(x)', 20)} 1`],
    [
      'a long text that is split into its characters',
      `${doubled('word', 'x + x', 12)} x.split(''); 1`,
    ],
    ['a search in a long text', `${doubled('word', 'x + x', 12)} x.includes(x + 1)`],
    [
      'a long text that is trimmed 99 times',
      `${doubled('word', 'x + x', 12)} ${'x.trim();'.repeat(99)} 1`,
    ],
  ])('returns undefined for an expression that would freeze the app: %s', (_, text) =>
    expect(read(text)).toBeUndefined(),
  )

  it('evaluates expressions that process as much data as a large hub has', () => {
    const hub = { text: 'a'.repeat(20_000), courses: Array.from({ length: 500 }, () => ({})) }
    const text = `text.toUpperCase().includes('first aid') || courses.slice(1).length`
    expect(evaluate(parse(text), hub)).toBe(499)
  })

  it("does not change the app's data if an expression assigns a value to a variable", () => {
    expect(read('a = 5; hub = a; hub')).toBe(5)
    expect(names.a).toBe(2)
    expect(names.hub.content.title).toBe('Ravelinde')
  })
})
