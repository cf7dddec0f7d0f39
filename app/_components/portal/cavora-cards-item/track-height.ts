import { onMounted } from 'vue'
import { announce } from '@/_core/kernel/events'
import { useLifetime } from '@/_core/kernel/lifetime'
import type { Course } from '@/_core/tenant/course'

declare module '@/_core/kernel/events' {
  interface AppEvents {
    'component:course-progresss:height': { height: number }
  }
}

/**
 * Stores the height of a course's card, with its margins, in the record of the course, and announces each
 * change as an event. The app uses neither, but a page of the hub can read `course.ui.height`.
 */
export function trackHeight(record: Pick<Course, 'ui'>, card: () => HTMLElement | null) {
  const lifetime = useLifetime()
  onMounted(() => {
    const element = card()
    if (!element) return
    const observer = new ResizeObserver(() => {
      const { marginTop, marginBottom } = getComputedStyle(element)
      const height = element.offsetHeight + parseFloat(marginTop) + parseFloat(marginBottom)
      if (height === record.ui?.height) return
      record.ui = { ...record.ui, height }
      announce('component:course-progresss:height', { height })
    })
    observer.observe(element)
    lifetime.onEnd(() => observer.disconnect())
  })
}
