import { computed, ref } from 'vue'
import { ENVIRONMENT } from '@/_core/config/environment'
import { OC_CO_Mobile } from '@/_core/data/cavora-v1'
import { translate } from '@/_core/i18n/translate'
import { scope } from '@/_core/kernel/scope'
import { hasScreen, router } from '@/_core/navigation/router'
import type { Course } from '@/_core/tenant/course'
import { hasCourseRole } from '@/_core/tenant/course-rules'
import { mobilePlatform, webPlatforms } from './course-platforms'

const enrolment = 'app.course.enroll.home'

export function CavoraCoursesItemController(course: Course) {
  const isMember = computed(() => scope.isApproved && hasCourseRole(course))
  const canJoin = computed(() => !hasCourseRole(course) && (scope.isApproved || !scope.isLogged))
  const isClosed = computed(() => course.settings?.invitedOnly && !course.invitationDate)

  const platforms = ref(webPlatforms(course.interfaceType))
  OC_CO_Mobile.findAll({ courseId: course.id })
    .then((apps) => platforms.value.push(...apps.filter((app) => app.enable).map(mobilePlatform)))
    // The card says what it knows.
    .catch(() => undefined)

  return {
    bannerAddress: (width: number) => bannerAddress(course, width),
    duration: computed(() => durationOf(course)),
    platforms,
    isMember,
    isClosed,
    canJoin,
    canSubscribe: computed(() => canJoin.value && !isClosed.value && hasScreen(enrolment)),
    subscribe: () => router.stateService.go(enrolment, { courseSlug: course.slug, isSignup: true }),
  }
}

function bannerAddress({ slug }: Course, width: number) {
  const path = `hubs/${scope.hub?.slug}/courses/${slug}/images/banner_web`
  return `${ENVIRONMENT.api.cavoraV2}/${path}/?smart=true&width=${width}`
}

/** How long the access or the work takes, when the course tells it. */
function durationOf({ type, settings, content }: Course) {
  if (type === 'TIME_LIMITED') {
    const { timeLimitDurationInDays: days, timeLimitCountdownTrigger: from } = settings ?? {}
    if (!days) return
    const start = from ? ` ${translate(String(from))}` : ''
    return { label: 'DURATION', text: `${days} ${translate('DAYS_COUNTING_FROM_YOUR')}${start}` }
  }
  const { expectedTimeToComplete: time, expectedTimeToCompleteTimeUnit: unit } = content
  return time ? { label: 'ESTIMATED_DURATION', text: `${time} ${translate(unit)}` } : undefined
}
