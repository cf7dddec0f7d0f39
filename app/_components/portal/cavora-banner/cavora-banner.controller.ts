import { computed } from 'vue'
import { imageAddress, screenWideImage } from '@/_core/http/file-address'
import { scope } from '@/_core/kernel/scope'
import { hasScreen, router } from '@/_core/navigation/router'
import type { Course } from '@/_core/tenant/course'
import { needsNoEnrolment } from '@/_core/tenant/course-rules'

const enrolment = 'app.course.enroll.home'
const classroom = 'app.course.classroom.read'

export function CavoraBannerController(course: () => Course | undefined) {
  const picture = computed(() => {
    const file = course()?.mobileBigSizeImage || scope.hub?.mobileBigSizeImage
    return file ? screenWideImage(file) : undefined
  })
  const logo = computed(() => {
    const file = scope.hub?.defaultImage
    return file ? imageAddress(file, { format: 'thumbnail', height: 240 }) : undefined
  })
  const hasRole = computed(() => needsNoEnrolment(course(), scope))
  const hasClassroom = computed(
    () => hasScreen(classroom) && scope.isApproved && course() && hasRole.value,
  )

  function signUp() {
    const courseSlug = course()?.slug
    if (courseSlug && hasScreen(enrolment)) scope.signUp(enrolment, { courseSlug })
    else scope.signUp()
  }

  return {
    /** Returns the title or subtitle of the course, or that of the hub if the course has none. */
    text: (name: 'title' | 'subtitle') => course()?.content?.[name] || scope.hub?.content?.[name],
    picture,
    logo,
    hasRole,
    hasClassroom,
    openClassroom: () => router.stateService.go(classroom, { courseSlug: course()?.slug }),
    signUp,
  }
}
