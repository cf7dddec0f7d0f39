import { shallowReactive } from 'vue'
import { landingState } from '@/_core/config/app'
import { OC_CO_ST_Files, OC_CO_Step } from '@/_core/data/cavora-v1'
import { arrayFromObject } from '@/_core/data/collection-manipulation'
import type { CourseStep, StepFileGroup } from '@/_core/data/records/course-step'
import type { OpenStep } from '@/_core/data/records/open-step'
import { suppressCountry } from '@/_core/http/tenant-headers'
import { announce } from '@/_core/kernel/events'
import { createLifetime } from '@/_core/kernel/lifetime'
import { service } from '@/_core/kernel/service'
import { router } from '@/_core/navigation/router'
import type { StateRejection } from '@/_core/navigation/state-rejection'
import type { Course } from '@/_core/tenant/course'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications'
import { refusalCode, refusalOf } from './step-refusals'
import { findNeighbour } from './step-rules'

export type Classroom = ReturnType<typeof Classroom>

/** The course that is open, its tree of steps, and the step on the screen. */
export const Classroom = service('Classroom', () => {
  const fileReads = createLifetime()

  const classroom = shallowReactive({
    course: undefined as Course | undefined,
    /** The tree: the steps of the top, with `children`. Others hold the same records. */
    steps: [] as CourseStep[],
    /** The same steps in the order in which they are read. */
    flatSteps: [] as CourseStep[],
    stats: { totalSteps: 0, completed: 0 },
    step: undefined as OpenStep | undefined,
    stepFiles: [] as StepFileGroup[],

    /** Opens a course; without an answer it has no steps. */
    async init(course: Course) {
      classroom.course = course
      const steps = await OC_CO_Step.findAll({ courseId: course.id }).catch(() => [])
      if (classroom.course !== course) return
      classroom.steps = steps
      classroom.flatSteps = arrayFromObject(steps)
      classroom.statistics()
    },

    statistics() {
      const { flatSteps } = classroom
      const completed = flatSteps.filter(({ hasRead }) => hasRead).length
      classroom.stats = { totalSteps: flatSteps.length, completed }
    },

    /** Puts a step on the screen. The progress counts it from the next step on. */
    show(step: OpenStep) {
      classroom.step = step
      classroom.statistics()
      const listed = classroom.flatSteps.find(({ id }) => id === step.id)
      if (listed) listed.hasRead = true
      void classroom.getStepFiles(classroom.course!.id, step.id)
    },

    async getStepFiles(courseId: number, courseStepId: number) {
      const read = fileReads.renew()
      const { flatSteps } = classroom
      const groups = await OC_CO_ST_Files.findAll({ courseId, courseStepId }).catch(() => [])
      if (read.isOver) return
      for (const entry of groups.flatMap(({ steps }) => steps)) {
        entry.content = flatSteps.find(({ id }) => id === entry.id)?.content
      }
      classroom.stepFiles = groups
    },

    /** Whether the button that leads on, or back, can be pressed. */
    hasNextStep: (id: number, isReverse = false) =>
      classroom.step?.canProceed !== false &&
      Boolean(findNeighbour(classroom.flatSteps, id, isReverse)),

    /** Opens the nearest step that is not locked. */
    nextStep(id: number, isInverse = false) {
      const step = findNeighbour(classroom.flatSteps, id, isInverse)
      if (step) return router.stateService.go('app.course.classroom.read', { stepId: step.id })
      FeedbackNotifications().warning('FEEDBACK_NEXT_STEP_LOCKED')
    },

    /** Says why no step opens, and leads away. While a screen is being opened, its entry is rejected. */
    fallback(failure: unknown) {
      const code = refusalCode(failure)
      const { banner, redirectTo = landingState() } = refusalOf(code)
      if (code === 'REGION_NOT_FOUND') suppressCountry()
      if (code === 'USER_NOT_FOUND') {
        announce('event:profileWidget:logout')
        throw failure
      }
      if (banner) FeedbackNotifications().warning(banner)
      if (router.globals.transition) throw { redirectTo } satisfies StateRejection
      return router.stateService.go(redirectTo)
    },
  })
  return classroom
})
