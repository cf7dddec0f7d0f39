import { reportUnexpected } from '@/_core/http/report-unexpected'
import { prefetch } from '@/_core/kernel/prefetch'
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

/** The dialogs for requests to the people who run a course, such as for more time. */
export const Requests = service('Requests', () => {
  const dialogs = new Map<string, Promise<void>>()
  Object.values(views).forEach(prefetch)

  async function openDialog({ type, ...data }: RequestOptions) {
    await ModalService().open({
      view: views[type],
      data,
      closeByNavigation: false,
      closeByEscape: false,
    })
    // Reload the courses after the dialog has closed, because they show whether a request is pending. If that
    // fails, the old data stays.
    await Data().reloadTenant().catch(reportUnexpected)
  }

  return {
    /**
     * Opens a dialog for a request, unless one is open already. Resolves once it is closed and the courses
     * are reloaded, but never if the end of the session closes it.
     */
    open(options: RequestOptions): Promise<void> {
      const { type } = options
      if (!ModalService().isOpen(views[type])) dialogs.set(type, openDialog(options))
      return dialogs.get(type)!
    },
  }
})
