/*
 * Lists the links to a hub's or course's pages and opens a page in a modal. Creating the
 * controller starts reading all pages, then calls `load` or `fail` once. The computed links filter
 * the result by the user's sign-in state and the slugs to remove. The course is fixed at creation,
 * so the requests and the link targets refer to the same owner.
 */
import { computed, ref } from 'vue'
import { HubsCoursesPages, HubsPages } from '@/_core/data/cavora-v2'
import type { Article } from '@/_core/data/records/article'
import { emptyIfRefused, ignoreMissing } from '@/_core/http/classify-failure'
import { prefetch } from '@/_core/kernel/prefetch'
import { scope } from '@/_core/kernel/scope'
import { currentScreen } from '@/_core/navigation/router'
import { readAllPages } from '@/_core/paged-list/all-pages'
import { ModalService } from '@/_core/ui/modal-service'
import { printLink } from './print-link'

const loadPageView = () => import('./cavora-links.modal.mobile.vue')
// The modal gets the same loader. A dynamic import evaluates its module once, so opening a page
// later reuses the loaded view.
prefetch(loadPageView)

export interface LinksOptions {
  ignoreCourse?: boolean
  /** The slugs of pages to which the footer does not link. */
  removeLinks?: unknown
}

export function CavoraLinksController(options: LinksOptions, load: () => void, fail: () => void) {
  const { hubsSlug, courseSlug } = currentScreen.value.params
  /** The slug of the course whose pages are listed. undefined for the pages of the hub. */
  const course: string | undefined = options.ignoreCourse ? undefined : courseSlug
  const pages = ref<Article[]>([])
  // Many courses have no pages, so missing ones are not an error.
  loadLinks().catch(ignoreMissing).then(load, fail)

  async function loadLinks() {
    // If an error gets past this handler, the assignment is skipped and the list stays empty.
    pages.value = await readAllPages(readPage, ({ slug }) => slug).catch(emptyIfRefused)
  }

  function readPage(page: number) {
    const query = { hubsSlug, limit: 20, page, type: 'PAGE' }
    return course
      ? HubsCoursesPages.query({ ...query, hubsCoursesSlug: course })
      : HubsPages.query(query)
  }

  return {
    links: computed(() => {
      // The option may hold anything, so a value that is not an array removes nothing.
      const { removeLinks } = options
      const removed = Array.isArray(removeLinks) ? removeLinks : []
      return pages.value.filter((page) => printLink(page, scope.isLogged, removed))
    }),

    screenOf: ({ slug: pagePath }: Article) =>
      course
        ? { to: 'app.course.pages', params: { courseSlug: course, pagePath } }
        : { to: 'app.pages', params: { pagePath } },

    popModal: (page: Article) =>
      ModalService().open({
        view: loadPageView,
        data: page,
        closeByNavigation: false,
        closeByEscape: false,
      }),
  }
}
