import { computed, ref } from 'vue'
import { isOffered, type Section, sections } from '@/_components/frame/sections'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { NetworkService } from '@/_core/network/network-service'
import type { Course } from '@/_core/tenant/course'
import { hasCourseRole, isNotHidden } from '@/_core/tenant/course-rules'
import { appName } from './app-name'
import type { Tile } from './dashboard-tile.vue'

/** Shows a member's courses, and tiles that lead to the other parts of the hub. */
export function DashboardHomeController() {
  useScreenTitle('DASHBOARD', appName)
  /**
   * Whether the dashboard shows a course. Hidden courses are only shown to members who have a role in them.
   */
  const hasSlide = (course: Course) => hasCourseRole(course) || isNotHidden(course)
  const courses = computed(() => scope.courses?.filter(hasSlide) ?? [])
  const activeIndex = ref(0)
  // If the last course becomes hidden while it is on screen, show the course before it.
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
    /** Whether the hub has tiles of its own. They replace those of the app. */
    hasHooks: ref(false),
  }
}
