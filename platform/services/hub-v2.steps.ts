/*
 * Serves one course step with the data that its type needs. Opening the step changes the user's
 * progress before the response is built. The details for the type are spread last, so they replace
 * fields of the same name in the step, such as `content`.
 */
import type { StepRecord } from '../records/course-steps.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { openStep } from './course.ts'
import { examOf } from './exam.ts'
import { progressOf } from './progress.ts'

export const openSteps = service()

/** Returns a course step. Also marks it as read, and as the last one that the user has opened. */
openSteps.get('/hubs/:hub/courses/:course/steps/:step', (c) => {
  const step = openStep(c)
  const progress = progressOf(c)
  // Check first, so that opening a step again does not list its id twice.
  if (!progress.read.includes(step.id)) progress.read.push(step.id)
  progress.last = step.id

  const { library, topics } = c.env.records
  return c.json({
    ...step,
    topics: topics.filter(({ stepId }) => stepId === step.id),
    hasAttachedLibraryFiles: library.some(({ stepId }) => stepId === step.id),
    ...detailsOf(c, step),
  })
})

function detailsOf(c: Context, { id, type, content }: StepRecord) {
  const { stepContents, surveyReplies, surveys } = c.env.records
  switch (type) {
    case 'CONTENT':
      // A lesson without stored text shows its title as a paragraph.
      return { content: { ...content, content: stepContents[id] ?? `<p>${content.title}</p>` } }
    case 'SURVEY': {
      const { id: personId } = signedIn(c)
      // Without a reply from this user, `answers` is undefined and JSON leaves it out.
      const reply = surveyReplies.find((one) => one.stepId === id && one.personId === personId)
      return { questions: surveys[id] ?? [], answers: reply?.answers }
    }
    case 'EXAM':
    case 'MULTIPLE_CHOICE':
      return examOf(c, id, type)
    default:
      return {}
  }
}
