import { fetchLater } from '@/_core/kernel/fetch-later'
import { service } from '@/_core/kernel/service'
import type { Course } from '@/_core/tenant/course'
import { Data } from '@/_core/tenant/data'
import type { Hub } from '@/_core/tenant/hub'
import { ModalService } from '@/_core/ui/modal-service'

export interface RequestOptions {
  type: keyof typeof views
  hub: Hub
  course: Course
}

const views = {
  COURSE_TIME_EXTENSION: () => import('./requests.course_time_extension.modal.mobile.vue'),
}

/** What members ask of those who run a course. */
export const Requests = service('Requests', () => {
  const dialogs = new Map<string, Promise<void>>()
  Object.values(views).forEach(fetchLater)

  async function ask({ type, ...data }: RequestOptions) {
    await ModalService().open({
      view: views[type],
      data,
      closeByNavigation: false,
      closeByEscape: false,
    })
    // What the user sees of the course is as it was before.
    await Data()
      .bootstrapAnew()
      .catch(() => undefined)
  }

  return {
    /** Opens the dialog of a request, once at a time. Ends when it is closed and the courses are known anew. */
    open(options: RequestOptions): Promise<void> {
      const { type } = options
      if (!ModalService().isOpen(views[type])) dialogs.set(type, ask(options))
      return dialogs.get(type)!
    },
  }
})
