import type { Transition } from '@uirouter/core'
import type { CourseStep } from '@/_core/data/records/course-step'
import type { OpenStep } from '@/_core/data/records/open-step'
import { scope } from '@/_core/kernel/scope'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { Classroom } from './classroom'
import { type CourseTree, getSteps } from './course-tree'
import { StepCache } from './step-cache'
import { concernsOnlyThisStep, isRefusal } from './step-refusals'
import {
  getEligibleStepId,
  getNextPossibleStep,
  isPendingSurvey,
  upToPendingSurvey,
} from './step-rules'

/**
 * The number of refused steps after which the app stops looking for one that opens. A course can have
 * hundreds of steps, and after this many refusals the service probably refuses them all.
 */
const maxAttempts = 5

/** The course of each navigation. It replaces the open course only if the navigation succeeds. */
const loadedCourses = new WeakMap<Transition, CourseTree>()

/** Loads the steps of the course in the URL. */
export async function ResolveClassroom(change: Transition) {
  const { courseSlug } = change.params()
  const course = scope.courses?.find(({ slug }) => slug === courseSlug)
  if (!course) return Classroom().fallback({ data: { error: 'COURSE_NOT_FOUND' } })
  const tree = await getSteps(course)
  loadedCourses.set(change, tree)
  change.onSuccess({}, () => Classroom().init(tree), { priority: 1 })
  return Classroom()
}

/**
 * The step to which each navigation was redirected because the requested one could not be opened. Stored so
 * that the redirect does not load the step again.
 */
const loadedSteps = new WeakMap<Transition, OpenStep>()

/**
 * Loads the step in the URL, or a step near it if that one can't be opened. In the second case, redirects to
 * the URL of the loaded step.
 */
export async function ResolveStep(change: Transition) {
  const originalChange = change.originalTransition()
  const loadedStep = loadedSteps.get(originalChange)
  if (loadedStep) return loadedStep

  const params = change.params()
  const { hubsSlug, courseSlug: hubsCoursesSlug, stepId } = params
  const { course, flatSteps } = loadedCourses.get(change) ?? Classroom()
  const step = await openStep(flatSteps, stepId, (listed) =>
    readStep(listed, { hubsSlug, hubsCoursesSlug }),
  ).catch((failure) => {
    // After a temporary failure, such as a lost connection, the learner stays on the current screen and can
    // try again.
    if (!isRefusal(failure)) throw failure
    Classroom().fallback(failure, course)
  })
  if (!step || step.id === stepId) return step
  loadedSteps.set(originalChange, step)
  throw { redirectTo: change.to().name, params: { ...params, stepId: step.id } }
}

/**
 * Loads a step. If its response contains the answers to a survey, marks the survey as answered in the older
 * list of steps: the learner may have answered it on another device.
 */
async function readStep(listed: CourseStep, course: { hubsSlug: string; hubsCoursesSlug: string }) {
  const step = await StepCache().read({ ...course, hubsCoursesStepsId: listed.id })
  if (step.type === 'SURVEY' && step.answers) listed.answered = true
  return step
}

/** Opens the requested step or, if it is refused, one near it. If no step opens, throws the first failure. */
async function openStep(
  flatSteps: CourseStep[],
  requestedId: number,
  read: (step: CourseStep) => Promise<OpenStep>,
): Promise<OpenStep> {
  const eligibleId = getEligibleStepId(flatSteps, requestedId)
  const eligible = flatSteps.find(({ id }) => id === eligibleId)
  const isBlockedBySurvey = eligible && eligible.id !== requestedId && isPendingSurvey(eligible)

  const refused = new Set<number>()
  let firstFailure: unknown
  let step = eligible
  while (step && refused.size < maxAttempts) {
    try {
      const opened = await read(step)
      // A mandatory survey blocked the requested step, but has been answered on another device. Try the
      // requested step again.
      if (isBlockedBySurvey && !isPendingSurvey(eligible))
        return openStep(flatSteps, requestedId, read)
      if (isBlockedBySurvey) {
        FeedbackNotifications().warning('FEEDBACK_YOU_HAVE_TO_ANSWER_A_MANDATORY_SURVEY')
      }
      if (!isRefusal(firstFailure)) FeedbackNotifications().warning(failureText())
      return opened
    } catch (failure) {
      firstFailure ??= failure
      if (!concernsOnlyThisStep(failure)) break
      refused.add(step.id)
      step = getNextPossibleStep(upToPendingSurvey(flatSteps), eligible!.id, refused)
    }
  }
  throw firstFailure
}
