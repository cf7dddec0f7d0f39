// @vitest-environment jsdom
import { expect, it } from 'vitest'
import type { ExamQuestion, ExamStatus } from '@/_core/data/records/exam'
import { addAnswers, type Answer, isComplete, payloadOf, selectChoice, stateOf } from './answers'
import { formatScore, setupRun } from './attempts'
import { hasCondition } from './unlock-rules'
import { allowedExtensions, folderOf } from './upload'

const answer = (rest: Partial<Answer>, question: Partial<ExamQuestion> = {}): Answer => ({
  type: 'OPEN_TEXT',
  text: '',
  ids: [],
  question: { id: 7, order: 1, content: {}, ...question },
  ...rest,
})

it.each<[string, Partial<Answer>]>([
  ['EMPTY', {}],
  ['EMPTY', { text: ' \n' }],
  ['NOT_SENT', { text: 'I called.' }],
  ['SAVED', { text: 'I called. ', saved: 'I called.' }],
  ['NOT_SENT', { text: 'I called her.', saved: 'I called.' }],
  ['EMPTY', { text: '', saved: 'I called.' }],
  ['SAVED', { type: 'MULTIPLE_CHOICE', ids: [12, 3], saved: '12 3' }],
  ['NOT_SENT', { type: 'UPLOAD', ids: [12], saved: '12 3' }],
])('reports the state %s for an exam answer with the fields %o', (state, fields) => {
  expect(stateOf(answer(fields))).toBe(state)
})

it.each<[boolean, Partial<Answer>, Partial<ExamQuestion>]>([
  [false, { text: '  ' }, {}],
  [true, { text: 'Yes' }, {}],
  [false, { text: 'Yes  ' }, { minLength: 4 }],
  [true, { text: 'Yes!' }, { minLength: 4, maxLength: 4 }],
  [false, { text: 'Yes!!' }, { maxLength: 4 }],
  [false, { type: 'UPLOAD' }, {}],
  [true, { type: 'MULTIPLE_CHOICE', ids: [0] }, {}],
])(
  'isComplete returns %s for the exam answer %o to a question with the rules %o',
  (isAccepted, fields, question) => {
    expect(isComplete(answer(fields, question))).toBe(isAccepted)
  },
)

it('assigns stored answers to their exam questions, although the service sends the question id in different fields and types', () => {
  const choice = answer({ type: 'MULTIPLE_CHOICE' }, { id: 8, booleanAnswers: [{ id: 81 }] })
  const answers = [answer({ type: 'UPLOAD' }), choice, answer({}, { id: 9 })]
  addAnswers(answers, [
    { submission: '7', file: 9001 },
    { question: '8', answers: [{ answer: { id: '81' } }] },
    { submission: { id: 9 }, text: 'I called.' },
  ])
  expect(answers.map(({ ids, saved }) => [ids, saved])).toEqual([
    [[9001], '9001'],
    [[81], '81'],
    [[], 'I called.'],
  ])
})

it('selects one option of an exam question, or several if the question accepts multiple answers', () => {
  const several = { acceptMultipleAnswers: true }
  expect(selectChoice(answer({ ids: [1] }), 2)).toEqual([2])
  expect(selectChoice(answer({ ids: [1] }), 1)).toEqual([1])
  expect(selectChoice(answer({ ids: [1] }, several), 2)).toEqual([1, 2])
  expect(selectChoice(answer({ ids: [1, 2] }, several), 1)).toEqual([2])
})

it.each<[Partial<Answer>, object]>([
  [
    { text: ' I called. ', saved: 'I' },
    { type: 'OPEN_TEXT', text: 'I called.' },
  ],
  [
    { type: 'UPLOAD', ids: [9001, 9002] },
    { type: 'UPLOAD', file: '9001 9002' },
  ],
  [
    { type: 'MULTIPLE_CHOICE', ids: [3, 1] },
    { type: 'MULTIPLE_CHOICE', answer: [3, 1] },
  ],
])('sends an exam answer with the fields %o to the service as %o', (fields, payload) => {
  const { question } = answer({})
  expect(payloadOf(answer(fields))).toEqual({ question, ...payload })
})

it.each<[number | undefined, ExamStatus[]]>([
  [1, ['FINISHED', 'READY']],
  [0, ['READY', 'FINISHED']],
  [1, ['FINISHED', 'WAIT_EVALUATION']],
  [undefined, []],
])(
  'continues an exam with the attempt at index %s if the attempts have the statuses %o',
  (index, statuses) => {
    const runs = statuses.map((status, id) => ({ examInstance: { id, status }, answers: [] }))
    expect(setupRun(runs)?.examInstance.id).toBe(index)
  },
)

it.each([
  ['7 / 10', 7, 'ZERO_TO_TEN'],
  ['7.5 / 10', '7.5', 'ZERO_TO_TEN'],
  ['0 / 5', 0, 'ZERO_TO_FIVE'],
  ['- / 3', undefined, 'OPEN_VALUE'],
] as const)('formats the score of an exam as %s', (text, score, system) => {
  expect(formatScore(score, system, 3)).toBe(text)
})

it.each([
  [true, 0],
  [true, '7.5'],
  [false, undefined],
])(
  'shows learners a rule for unlocking steps only if it has an expected value (%s for the value %o)',
  (isTold, expectedValue) => {
    expect(hasCondition({ type: 'SCORE', operator: 'GREATER_THAN', expectedValue })).toBe(isTold)
  },
)

it.each([
  ['jpeg; .PNG;', ['.jpeg', '.png']],
  ['*', undefined],
  [undefined, undefined],
  [null, undefined],
])('reads the file extensions that an exam question allows, %s, as %o', (allowed, extensions) => {
  expect(allowedExtensions({ id: 1, order: 1, content: {}, allowedExtensions: allowed })).toEqual(
    extensions,
  )
})

it('removes HTML from the names in the folder path of uploaded exam answers, and lets each name add one folder at most', () => {
  expect(folderOf('..', '../up', '.', 'v1.2')).toBe('Cavora/up/v1.2')
  expect(folderOf('demo', 'first-aid', '<b>A/B &amp; C</b>', '')).toBe(
    'Cavora/demo/first-aid/A B & C',
  )
})
