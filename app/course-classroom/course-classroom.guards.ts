import type { Transition } from '@uirouter/core'
import type { CourseStep } from '@/_core/data/records/course-step'
import type { OpenStep } from '@/_core/data/records/open-step'
import { scope } from '@/_core/kernel/scope'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { Classroom } from './classroom'
import { type CourseTree, getSteps } from './course-tree'
import { SeenSteps } from './seen-steps'
import { isOfOneStep, isRefusal } from './step-refusals'
import {
  getEligibleStepId,
  getNextPossibleStep,
  isPendingSurvey,
  upToPendingSurvey,
} from './step-rules'

/** A course can have hundreds of steps: a service that refuses a few in a row refuses them all. */
const mostTries = 5

/** The course to which a change of screens leads. Until that succeeds, the open one stays as it is. */
const entered = new WeakMap<Transition, CourseTree>()

/** Reads the steps of the course that the address names. */
export async function ResolveClassroom(change: Transition) {
  const { courseSlug } = change.params()
  const course = scope.courses?.find(({ slug }) => slug === courseSlug)
  if (!course) return Classroom().fallback({ data: { error: 'COURSE_NOT_FOUND' } })
  const tree = await getSteps(course)
  entered.set(change, tree)
  change.onSuccess({}, () => Classroom().init(tree), { priority: 1 })
  return Classroom()
}

/** The steps that were opened in place of others, by the change of screens that asked for these. */
const opened = new WeakMap<Transition, OpenStep>()

/** Reads the step that opens for the one in the address, and has the address name it. */
export async function ResolveStep(change: Transition) {
  const entry = change.originalTransition()
  const known = opened.get(entry)
  if (known) return known

  const params = change.params()
  const { hubsSlug, courseSlug: hubsCoursesSlug, stepId } = params
  const { course, flatSteps } = entered.get(change) ?? Classroom()
  const step = await openStep(flatSteps, stepId, (listed) =>
    readStep(listed, { hubsSlug, hubsCoursesSlug }),
  ).catch((failure) => {
    // The learner stays where they are, and can try again.
    if (!isRefusal(failure)) throw failure
    Classroom().fallback(failure, course)
  })
  if (!step || step.id === stepId) return step
  opened.set(entry, step)
  throw { redirectTo: change.to().name, params: { ...params, stepId: step.id } }
}

/** A survey itself knows of answers from another phone; the list may be older. */
async function readStep(listed: CourseStep, course: { hubsSlug: string; hubsCoursesSlug: string }) {
  const step = await SeenSteps().read({ ...course, hubsCoursesStepsId: listed.id })
  if (step.type === 'SURVEY' && step.answers) listed.answered = true
  return step
}

/** Where a step does not open, one near it does. When none does, the first failure counts. */
async function openStep(
  flatSteps: CourseStep[],
  requestedId: number,
  read: (step: CourseStep) => Promise<OpenStep>,
): Promise<OpenStep> {
  const eligibleId = getEligibleStepId(flatSteps, requestedId)
  const eligible = flatSteps.find(({ id }) => id === eligibleId)
  const isInTheWay = eligible && eligible.id !== requestedId && isPendingSurvey(eligible)

  const refused = new Set<number>()
  let firstFailure: unknown
  let step = eligible
  while (step && refused.size < mostTries) {
    try {
      const opened = await read(step)
      // It is answered after all.
      if (isInTheWay && !isPendingSurvey(eligible)) return openStep(flatSteps, requestedId, read)
      if (isInTheWay) {
        FeedbackNotifications().warning('FEEDBACK_YOU_HAVE_TO_ANSWER_A_MANDATORY_SURVEY')
      }
      if (!isRefusal(firstFailure)) FeedbackNotifications().warning(failureText())
      return opened
    } catch (failure) {
      firstFailure ??= failure
      if (!isOfOneStep(failure)) break
      refused.add(step.id)
      step = getNextPossibleStep(upToPendingSurvey(flatSteps), eligible!.id, refused)
    }
  }
  throw firstFailure
}
