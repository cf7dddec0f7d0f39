import { computed, reactive, ref, shallowRef, watch } from 'vue'
import type { CourseEnrollment, HubParticipant } from '@/_core/data/records/participant'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { readEnrollments } from './enrollments'

/** The user may not see every course of the hub: an enrolment brings enough of its own. */
const courseOf = ({ slug, course }: CourseEnrollment) =>
  scope.courses?.find((one) => one.slug === slug) ?? course

export function CoursesEnrollmentsController(participant: () => HubParticipant) {
  const enrollments = shallowRef<CourseEnrollment[]>([])
  const hasFailed = ref(false)
  const loads = useLifetime()

  async function afterSave() {
    const load = loads.renew()
    hasFailed.value = false
    const answer = await readEnrollments(participant()).catch(() => undefined)
    if (load.isOver) return
    hasFailed.value = !answer
    enrollments.value = answer ?? enrollments.value
  }

  function start() {
    enrollments.value = []
    void afterSave()
  }
  watch(() => participant().id, start, { immediate: true })

  return reactive({
    enrollments: computed(() => enrollments.value.flatMap((one) => courseOf(one) ?? [])),
    hasFailed,
    afterSave,
    canInvite: () =>
      !!scope.permissions?.includes('COURSE_PARTICIPANT') &&
      enrollments.value.length < (scope.courses?.length ?? 0),
  })
}
