import type { Records } from '../records/records.ts'
import type { Context } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'

/** Returns an exam with the current user's attempts at it. If there are none yet, adds the first one. */
export function examOf(c: Context, stepId: number, type: 'EXAM' | 'MULTIPLE_CHOICE') {
  const { examQuestions, exams } = c.env.records
  const { id: personId } = signedIn(c)
  const attemptsOf = () => exams.filter((one) => one.stepId === stepId && one.personId === personId)
  if (attemptsOf().length === 0) addAttempt(c.env.records, stepId, personId)
  const { evaluations, questions } = examQuestions[stepId] ?? { evaluations: [], questions: [] }
  return {
    evaluations,
    instancies: attemptsOf().map(({ id, status }) => ({ id, status })),
    [type === 'EXAM' ? 'submissions' : 'questions']: questions,
  }
}

export function addAttempt({ exams }: Records, stepId: number, personId: number) {
  const id = Math.max(...exams.map((one) => one.id)) + 1
  exams.push({ id, stepId, personId, status: 'READY', submissions: [] })
}
