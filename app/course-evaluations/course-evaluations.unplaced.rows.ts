/*
 * Lists test rows for the two evaluation views, each with its inputs and the texts and controls
 * expected. `evaluation` builds the model for the detail view, and the argument chooses the open
 * section. The rows thus check that one section's content appears while the other's stays hidden.
 */
import { vi } from 'vitest'
import { anAttempt, anExamList } from '@/_components/administration/exams.testing'
import { scope } from '@/_core/kernel/scope'
import { row } from '@/_core/ui/unplaced-row.testing'
import EvaluationsList from './course-evaluations.list.mobile.unplaced.vue'
import EvaluationsRead from './course-evaluations.read.mobile.unplaced.vue'
import type { EvaluationModel } from './evaluation-model'

const evaluate = vi.fn()
/**
 * The exam has one topic, 'Care', whose score is 4 on a scale from 0 to 10. The rows share
 * `anAttempt`, so the step is copied before the topic is added to it.
 */
const evaluation = (section: string): EvaluationModel => ({
  exam: {
    ...anAttempt,
    step: {
      ...anAttempt.step,
      evaluations: [{ id: 1, content: { title: 'Care' }, score: () => 4 }],
    },
  },
  user: anAttempt.profile,
  profileApi: '',
  examHistory: [],
  dropdown: {},
  section,
  questions: [{ type: 'OPEN_TEXT', content: { title: 'What first?' }, text: 'Water' }],
  rules: [{ type: 'SCORE', operator: 'GREATER_THAN', expectedValue: 5, retake: true }],
  hasManualEvaluation: true,
  scoreSystem: { minValue: 0, maxValue: 10 },
  // An undefined total stands for an exam without a final score, which the view shows as 'Score
  // -'.
  totalScore: () => undefined,
  averageScore: () => 4,
  toggleSection() {},
  evaluate,
  evaluateFinish() {},
})

/**
 * With further pages to load, the number of pending exams is only a lower bound, so 3 is shown as
 * '3+'.
 */
export default [
  ...[true, false].map((isLast) =>
    row(EvaluationsList, {
      when: isLast ? 'with all pages loaded' : 'with more pages to load',
      inputs: {
        vm: { ...anExamList(), isLast, isLoading: false, profileApi: '', updateSearch() {} },
      },
      shows: [isLast ? '3 pending' : '3+ pending'],
      control: {
        name: 'Burns',
        leadsTo: 'app.course.evaluations.read',
        params: { evaluationsId: 5, stepsId: 2, usersId: 9 },
      },
    }),
  ),
  row(EvaluationsRead, {
    inputs: { vm: evaluation('ANSWERS') },
    shows: ['1 - What first?', 'Water', 'Score -'],
    hides: ['Retake'],
  }),
  row(EvaluationsRead, {
    when: 'when the section with the rules is open',
    inputs: { vm: evaluation('RULES') },
    shows: ['Retake'],
    hides: ['Water'],
  }),
  row(EvaluationsRead, {
    when: 'with a score above the maximum',
    inputs: { vm: evaluation('EVALUATION') },
    // The row types 11 where `scoreSystem` allows 10 at most, so the button to finish must be
    // disabled. `void` drops the value of the assignment.
    prepare: () => void (scope.isEvaluator = true),
    act: (user) => user.type('Care', '11'),
    shows: [],
    control: { name: 'Finish Evaluation', isDisabled: true },
  }),
]
