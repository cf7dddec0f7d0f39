/** A programme in a line, and what becomes of whoever answers it. */
import type { Draft, Values } from '../../../platform/records/programs/project'
import { ask } from './run.testing'

/** Each word is a chain: "a", "sum=a+b", "sum~a+b", "a?b" or "(a)". */
export const parse = (programme: string) =>
  programme.split(' ').map((word) => {
    const [, isLeftOut, name = '', sign = '', rest = ''] = /^(\()?(\w+)([=~?]?)([\w+?]*)/.exec(
      word,
    )!
    return { key: sign === '?' ? word : name, name, sign, rest, isLeftOut: Boolean(isLeftOut) }
  })

type Words = ReturnType<typeof parse>

const add = ({ sign, rest }: Words[number], values: Values) =>
  rest.split('+').reduce((sum, name) => sum + Number(values[name] ?? 0), sign === '~' ? 100 : 0)

function follow(words: Words, { key, name, sign, rest }: Words[number], values: Values) {
  const behind = words.slice(words.findIndex((word) => word.key === key) + 1)
  if (sign !== '?') return behind[0]
  return values[name]
    ? words.find((word) => word.key === rest)
    : behind.find((word) => word.key !== rest)
}

export const draftsOf = (words: Words) =>
  words.map((word): Draft => {
    const { key, name, sign, rest, isLeftOut } = word
    if (isLeftOut) return { key, type: 'hidden', value: '1', compute: () => 1 }
    if (sign === '') return ask(key)
    if (sign !== '?') {
      const sentence = rest.replace(/\w+/g, '{$&}')
      return { key, type: 'arithmetic', sentence, compute: (values) => add(word, values) }
    }
    const branch = (values: Values) => follow(words, word, values)!.key
    const options = [
      { value: `{${name}}`, toId: rest },
      { value: '', toId: branch({}) },
    ]
    return { key, type: 'conditional', options, branch }
  })

/** For somebody who gives these answers in one go: the questions up to the open one, and the scores. */
export function play(words: Words, logged: Values) {
  const isQuestion = ({ sign, isLeftOut }: Words[number]) => !sign && !isLeftOut
  const answers = words.filter(isQuestion).map(({ key }) => [key, logged[key]])
  const values: Values = Object.fromEntries(answers)
  /** What they have said so far, and what was made of it. */
  const known: Values = {}
  const scores: Values = {}
  const questions: string[] = []
  for (let word = words[0]; word; word = follow(words, word, known)) {
    const { key, sign } = word
    if (isQuestion(word)) {
      const isOpen = questions.includes(key) || values[key] === undefined
      questions.push(key)
      if (isOpen) break
      known[key] = values[key]
    }
    if (/[=~]/.test(sign)) scores[key] = known[key] = values[key] = add(word, values)
  }
  return { questions, scores }
}
