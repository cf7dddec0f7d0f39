import type { Context } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { memberOf } from './member.ts'

/** What the step of an exam holds for the one who opens it: a learner always finds an attempt. */
export function examOf(c: Context, stepId: number, type: 'EXAM' | 'MULTIPLE_CHOICE') {
  const { examQuestions, exams } = c.env.records
  const { id: personId } = signedIn(c)
  const attemptsOf = () => exams.filter((one) => one.stepId === stepId && one.personId === personId)
  if (attemptsOf().length === 0 && !memberOf(c).rights.administrator) {
    const id = Math.max(...exams.map((one) => one.id)) + 1
    exams.push({ id, stepId, personId, status: 'READY', submissions: [] })
  }
  const { evaluations, questions } = examQuestions[stepId] ?? { evaluations: [], questions: [] }
  return {
    evaluations,
    instancies: attemptsOf().map(({ id, status }) => ({ id, status })),
    [type === 'EXAM' ? 'submissions' : 'questions']: questions,
  }
}
