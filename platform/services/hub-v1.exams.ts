/*
 * Takes a user through an attempt at the exam of a step, from saving answers to handing it in.
 * Attempts are stored records that the handlers change in place, found by step and signed-in user.
 * Saving an answer sets the status to IN_PROGRESS, and submitting sets WAIT_EVALUATION, after
 * which `openAttempt` no longer finds the attempt. A timer then calls `evaluate`.
 */
import type { ExamAnswer } from '../../app/_core/data/records/exam.ts'
import { recordBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { openStep } from './course.ts'
import { evaluate } from './evaluation.ts'
import { progressOf } from './progress.ts'

export const exams = service()

const exam = '/course/:course/step/:step/exam/instance'

const attemptsOf = (c: Context) => {
  const { id: stepId } = openStep(c)
  const { id: personId } = signedIn(c)
  return c.env.records.exams.filter((one) => one.stepId === stepId && one.personId === personId)
}

/**
 * Returns the user's unfinished attempt at an exam. Requests do not name the attempt, because there is never
 * more than one.
 */
const openAttempt = (c: Context) =>
  attemptsOf(c).find(({ status }) => ['READY', 'IN_PROGRESS'].includes(status)) ??
  refuse(403, 'ACCESS_DENIED')

exams.get('/course/:course/step/:step/unlock/rule', (c) =>
  c.json(c.env.records.unlockRules[openStep(c).id] ?? []),
)

exams.get(`${exam}/:id{\\d+}`, (c) => {
  const attempt = attemptsOf(c).find(({ id }) => String(id) === c.req.param('id'))
  return attempt ? c.json(attempt) : refuse(404, 'EXAM_NOT_FOUND')
})

exams.post(`${exam}/submission`, async (c) => {
  if (Object.keys(await recordBody(c)).length > 0) refuse(400, 'BODY_NOT_EMPTY')
  const finishedAt = new Date().toISOString()
  const attempt = Object.assign(openAttempt(c), { status: 'WAIT_EVALUATION', finishedAt })
  const { platform, records } = c.env
  // Determined during the request and handed to the timer's callback, which runs after the
  // response.
  const progress = progressOf(c)
  // `unref` lets the Node process exit while an evaluation is pending, in which case it never
  // runs. A setting of 5 seconds gives a delay of 5000 ms.
  setTimeout(() => evaluate(records, attempt, progress), platform.evaluationSeconds * 1000).unref()
  return c.json(attempt)
})

exams.post(`${exam}/submission/:question`, async (c) => {
  const { type, text, file, answer } = await recordBody(c)
  const attempt = openAttempt(c)
  const question = Number(c.req.param('question'))
  // The ids `[4, 7]` become `[{ answer: { id: 4 } }, { answer: { id: 7 } }]`. An `answer` that is
  // not a list is dropped.
  const choices = Array.isArray(answer) ? answer.map((id) => ({ answer: { id } })) : undefined
  const saved = { id: question, type, submission: question, text, file, answers: choices }
  // Removing the earlier answer first keeps one entry per question, so saving again replaces it.
  attempt.submissions = attempt.submissions.filter((one) => one.submission !== question)
  attempt.submissions.push(saved as ExamAnswer)
  // Later answers keep the start time that the first one set.
  Object.assign(attempt, { status: 'IN_PROGRESS', startedAt: attempt.startedAt ?? new Date() })
  return c.json(saved, 201)
})

exams.delete(`${exam}/submission/:question`, (c) => {
  const attempt = openAttempt(c)
  const question = Number(c.req.param('question'))
  attempt.submissions = attempt.submissions.filter((one) => one.submission !== question)
  return c.body(null, 204)
})
