import { onMounted, ref } from 'vue'
import { Countdown, hasEnded } from '@/_core/countdown/countdown'
import { OC_Course } from '@/_core/data/cavora-v1'
import { inBackground } from '@/_core/http/http-queue'
import { retryUntilAnswered } from '@/_core/http/retry-until-answered'
import { announce, listen } from '@/_core/kernel/events'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { afterChange } from '@/_core/navigation/after-change'
import { Classroom } from './classroom'
import { APP_COURSES_CLASSROOM } from './course-classroom-constants'

declare module '@/_core/kernel/events' {
  interface AppEvents {
    /**
     * The event that opens a tab of the classroom's side panel. Its value is the tab's name, such as
     * "LIBRARY".
     */
    'classroom:toggle-auxiliary': string
    /** The event that is announced when the learner leaves a step, for another step or another screen. */
    'classroom:exitStep': void
  }
}

/** The frame around the steps of a course. Closes the course when the learner's access expires. */
export function CourseClassroomController() {
  const screen = useLifetime()
  listen('countdown:expired', async ({ label }) => {
    if (label !== scope.course?.slug) return
    // The learner may have got more time since the hub was loaded, for example while the phone slept. Wait for the
    // response, because a phone that has just woken up may still be offline.
    const readCourses = () => inBackground(OC_Course.findAll({}, { bypassCache: true }))
    const courses = await retryUntilAnswered(readCourses, screen)
    if (screen.isOver) return
    const course = courses?.find(({ slug }) => slug === label)
    if (course && !hasEnded(Countdown().init(label, course.expirationDate))) return
    void afterChange(() => Classroom().fallback({ data: { error: 'COURSE_HAS_EXPIRED' } }))
  })

  // When the hub is loaded again, course cards show new records of the steps. The classroom must mark these as read,
  // and not the old ones. The hub may also have been loaded again while the course was opening.
  const { reloadSteps } = Classroom()
  onMounted(reloadSteps)
  listen('bootstrap:completed', reloadSteps)

  const auxiliaryTab = ref('STEPS')
  listen(APP_COURSES_CLASSROOM.events.toggleAuxiliary, (tab) => {
    if (tab !== 'STEPS' && tab !== 'LIBRARY') return
    auxiliaryTab.value = tab
    setTimeout(() => announce('event:hasScroll:scrollTo', { x: 0, y: 0 }))
  })
  return { auxiliaryTab }
}
