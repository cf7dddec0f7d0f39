import type { StepUnlockRule } from '../../app/_core/data/records/exam.ts'
import type { Progress } from '../records/course-steps.ts'
import type { ExamRecord } from '../records/exams.ts'
import type { Records } from '../records/records.ts'
import type { Whole } from '../records/whole.ts'
import { addAttempt } from './exam.ts'

const operators: Record<string, (score: number, expected: number) => boolean> = {
  GREATER_THAN_OR_EQUALS: (score, expected) => score >= expected,
  LOWER_THAN: (score, expected) => score < expected,
}
const applies = ({ operator, expectedValue }: Whole<StepUnlockRule>, score: number) =>
  operators[operator]!(score, Number(expectedValue))

/** Scores an attempt at an exam. Depending on the score, unlocks steps or adds another attempt. */
export function evaluate(records: Records, attempt: ExamRecord, progress: Progress) {
  const { stepId, personId } = attempt
  const { evaluations, questions } = records.examQuestions[stepId]!
  const isByHand = questions.some(({ id }) => !records.rightChoices[id])
  const score = isByHand ? 8 : scoreOf(records, attempt)

  Object.assign(attempt, { status: 'FINISHED', score })
  if (isByHand) {
    attempt.evaluator = { profile: { name: 'Tomas Verhulst' } }
    attempt.feedback = 'You looked before you knelt down. That is what I want to read.'
    attempt.evaluations = evaluations.map((evaluation) => ({ score, evaluation }))
  }
  for (const rule of records.unlockRules[stepId] ?? []) {
    if (!applies(rule, score)) continue
    if (rule.retake) addAttempt(records, stepId, personId)
    else progress.unlocked.push(...rule.lockedSteps.map(({ id }) => id))
  }
}

/** Returns a score from 0 to 10. A question counts if all right choices were selected, and no others. */
function scoreOf({ examQuestions, rightChoices }: Records, { stepId, submissions }: ExamRecord) {
  const { questions } = examQuestions[stepId]!
  const right = questions.filter(({ id }) => {
    const saved = submissions.find(({ submission }) => submission === id)
    const chosen = saved?.answers?.map(({ answer }) => answer?.id) ?? []
    return chosen.toSorted().join() === rightChoices[id]!.join()
  })
  return Math.round((10 * right.length) / questions.length)
}
