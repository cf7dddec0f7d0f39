import { OC_CO_Step } from '@/_core/data/cavora-v1'
import type { Feature } from '@/_core/feature'
import { listen } from '@/_core/kernel/events'
import { fetchLater } from '@/_core/kernel/fetch-later'
import { courseClassroomStates, fetchGuards } from './course-classroom.states'

export const courseClassroom: Feature = {
  states: courseClassroomStates,
  run() {
    fetchLater(fetchGuards)
    // Before the classroom hears of it, and reads them.
    listen('exam:evaluated', OC_CO_Step.ejectAll)
    // A programme can open steps of a course, which the hub service needs a moment to know.
    listen('program-completed', () => void setTimeout(OC_CO_Step.ejectAll, 1000))
  },
}
