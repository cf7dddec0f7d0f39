import { computed, ref, watch } from 'vue'
import { OC_CO_Mobile } from '@/_core/data/cavora-v1'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { translate } from '@/_core/i18n/translate'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { router } from '@/_core/navigation/router'
import type { Course } from '@/_core/tenant/course'
import { joinState, takesPart } from '@/_core/tenant/course-rules'
import { expectedTime } from '../cavora-courses-item/expected-time'
import { type CoursePlatform, mobilePlatform, webPlatforms } from './course-platforms'

export function CourseFactsController(course: () => Course) {
  const platforms = ref<CoursePlatform[]>([])
  const loads = useLifetime()
  watch(
    () => course().id,
    async (courseId) => {
      const load = loads.renew()
      const web = webPlatforms(course().interfaceType ?? '')
      platforms.value = web
      // If the request for the course's mobile apps fails, the card names only the web as platform.
      const apps = (await OC_CO_Mobile.findAll({ courseId }).catch(reportUnexpected)) ?? []
      if (load.isOver) return
      platforms.value = [...web, ...apps.filter((app) => app.enable).map(mobilePlatform)]
    },
    { immediate: true },
  )

  return {
    duration: computed(() => durationOf(course())),
    platforms,
    isMember: computed(() => takesPart(course(), scope)),
    joinStatus: computed(() => joinState(course(), scope)),
    subscribe: () =>
      router.stateService.go('app.course.enroll.home', {
        courseSlug: course().slug,
        isSignup: true,
      }),
  }
}

/**
 * Returns how long a learner has access to a time-limited course. For any other course, returns how long it
 * takes. Returns undefined if the course does not specify that.
 */
function durationOf(course: Course) {
  const { type, settings } = course
  if (type === 'TIME_LIMITED') {
    const { timeLimitDurationInDays: days, timeLimitCountdownTrigger: from } = settings ?? {}
    if (!days) return
    const start = from ? ` ${translate(String(from))}` : ''
    return { label: 'DURATION', text: `${days} ${translate('DAYS_COUNTING_FROM_YOUR')}${start}` }
  }
  const text = expectedTime(course)
  return text ? { label: 'ESTIMATED_DURATION', text } : undefined
}
