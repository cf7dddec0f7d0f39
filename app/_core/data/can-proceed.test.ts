import { afterEach, expect, it } from 'vitest'
import { scope } from '../kernel/scope'
import { canProceed } from './can-proceed'
import type { ExamStatus } from './records/exam'
import type { OpenStep } from './records/open-step'

afterEach(() => Object.assign(scope, { isAdministrator: false, isEvaluator: false }))

const survey = (rest: object) => ({ type: 'SURVEY', questions: [], ...rest }) as unknown as OpenStep
const exam = (...statuses: (ExamStatus | null)[]) =>
  ({ type: 'EXAM', instancies: statuses.map((status) => ({ status })) }) as unknown as OpenStep

it.each([
  ['a content step', { type: 'CONTENT' } as OpenStep, true, true],
  ['a survey that nobody has to answer', survey({}), true, true],
  ['a mandatory survey', survey({ mandatory: true }), false, true],
  ['an answered survey', survey({ mandatory: true, answers: [] }), true, true],
  ['an exam that was never begun', exam(), false, false],
  ['an exam without a list of attempts', { type: 'EXAM' } as OpenStep, false, false],
  ['an exam with an attempt that has no status', exam(null), false, true],
  ['an exam that was not handed in yet', exam('READY', 'IN_PROGRESS'), false, true],
  ['an exam that was handed in', exam('IN_PROGRESS', 'WAIT_EVALUATION'), true, true],
])(
  'decides whether learners and evaluators may go on to the next step of a course after %s',
  (_, step, learner, evaluator) => {
    expect(canProceed(step)).toBe(learner)
    scope.isEvaluator = true
    expect(canProceed(step)).toBe(evaluator)
  },
)
