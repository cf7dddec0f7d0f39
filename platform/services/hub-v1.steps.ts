import type { SurveyAnswer } from '../../app/_core/data/records/open-step.ts'
import { recordsBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { courseOf, openStep } from './course.ts'
import { isAnswered, listedStep } from './progress.ts'

export const steps = service()

/**
 * Returns the list of a course's steps. Everybody can see the list, but only people who take part in the
 * course can open a step: learners, evaluators and administrators.
 */
steps.get('/course/:course/step', (c) => {
  const list = c.env.records.courseSteps[courseOf(c).slug] ?? []
  if (list.length === 0) refuse(404, 'NO_STEPS_AVAILABLE')
  return c.json(list.map((step) => listedStep(c, step)))
})

steps.get('/course/:course/step/:step', (c) => c.json(listedStep(c, openStep(c))))

steps.get('/course/:course/step/:step/files', (c) => {
  const shared = c.env.records.stepFiles[openStep(c).id]
  return c.json(shared ? [{ id: 1, steps: shared.map((id) => ({ id })) }] : [])
})

/**
 * Saves a user's answers to a survey. The request has one entry per question, in order. If the user has left
 * a question blank, its entry contains only the question's id.
 */
steps.post('/course/:course/step/:step/survey', async (c) => {
  const { id: stepId } = openStep(c)
  const { surveyReplies, surveys } = c.env.records
  const questions = surveys[stepId] ?? refuse(404, 'SURVEY_NOT_FOUND')
  if (isAnswered(c, stepId)) refuse(403, 'ALREADY_ANSWERED')
  const reply = await recordsBody(c)
  const isMissing = questions.some(
    ({ id, mandatory }, index) =>
      reply[index]?.id !== id || (mandatory && !reply[index].answer && !reply[index].answerId),
  )
  if (isMissing || reply.length !== questions.length) refuse(400, 'BAD_REQUEST')
  const answers = reply.map(({ id, ...answer }) => ({ questionId: id, ...answer }) as SurveyAnswer)
  surveyReplies.push({ stepId, personId: signedIn(c).id, answers })
  return c.json(answers, 201)
})
