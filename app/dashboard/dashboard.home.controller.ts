import { computed, ref } from 'vue'
import { isOffered, type Section, sections } from '@/_components/frame/sections'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { NetworkService } from '@/_core/network/network-service'
import type { Course } from '@/_core/tenant/course'
import { hasCourseRole, isNotHidden } from '@/_core/tenant/course-rules'
import { appName } from './app-name'
import type { Tile } from './dashboard-tile.vue'

/** Greets a member with their courses, and with the ways to the rest of the hub. */
export function DashboardHomeController() {
  useScreenTitle('DASHBOARD', appName)
  /** A course that is offered to nobody any more is still that of those who are in it. */
  const hasSlide = (course: Course) => hasCourseRole(course) || isNotHidden(course)
  const courses = computed(() => scope.courses?.filter(hasSlide) ?? [])
  const activeIndex = ref(0)
  // The last slide may turn out to be hidden while it is shown.
  const currentCourse = computed(() =>
    scope.isCourseApp ? scope.course : (courses.value[activeIndex.value] ?? courses.value.at(-1)),
  )
  const isPlaceholder = () => currentCourse.value?.isDummy ?? scope.allCoursesAreDummy

  function getTiles() {
    const { programs, library, network, people, events, news } = sections
    const totalUnreadThreads = NetworkService().getTotalUnreadThreads()
    const tiles: (Section & Tile)[] = [
      { ...programs, count: scope.programs?.count, isHighlighted: true },
      ...(scope.isApproved ? [library, { ...network, count: totalUnreadThreads }, people] : []),
      ...(isPlaceholder() ? [] : [events, news]),
    ]
    return tiles.filter(isOffered)
  }

  return {
    courses,
    activeIndex,
    currentCourse,
    hasCourses: computed(() => scope.isApproved && currentCourse.value && !isPlaceholder()),
    tiles: computed(getTiles),
    /** The hub's own tiles take the place of the app's. */
    hasHooks: ref(false),
  }
}
