import { computed, reactive, toRef, watch } from 'vue'
import type { CourseEnrollment, HubParticipant } from '@/_core/data/records/participant'
import { emptyIfRefused } from '@/_core/http/classify-failure'
import { scope } from '@/_core/kernel/scope'
import { useAsyncData } from '@/_core/ui/use-async-data'
import { readEnrollments } from './enrollments'

/**
 * Returns the course of an enrolment. If the user has no access to that course, returns only the few fields
 * of it that the enrolment contains.
 */
const courseOf = ({ slug, course }: CourseEnrollment) =>
  scope.courses?.find((one) => one.slug === slug) ?? course

export function CoursesEnrollmentsController(participant: () => HubParticipant) {
  const read = useAsyncData(() => readEnrollments(participant()).catch(emptyIfRefused))
  const enrollments = computed(() => read.data ?? [])

  watch(
    () => participant().id,
    () => {
      read.data = undefined
      void read.load()
    },
  )

  return reactive({
    enrollments: computed(() => enrollments.value.flatMap((one) => courseOf(one) ?? [])),
    isFirstLoad: computed(() => !read.data && !read.hasFailed),
    isEmpty: computed(() => read.data?.length === 0),
    hasFailed: toRef(read, 'hasFailed'),
    afterSave: read.load,
    canInvite: () =>
      !!scope.permissions?.includes('COURSE_PARTICIPANT') &&
      enrollments.value.length < (scope.courses?.length ?? 0),
  })
}
