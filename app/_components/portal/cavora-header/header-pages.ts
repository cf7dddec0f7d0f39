import type { Article } from '@/_core/data/records/article'
import { translate } from '@/_core/i18n/translate'
import { scope } from '@/_core/kernel/scope'

export interface HeaderPages {
  pages: Article[]
  /** Whether the header contains a link to the page. */
  printLink(page: Article): boolean
}

export const pageEntries = ({ pages, printLink }: HeaderPages) =>
  pages
    .filter((page) => printLink(page))
    .sort((one, other) => one.slug.localeCompare(other.slug))
    .map(({ slug, content }) => ({
      title: translate(content?.title || slug),
      to: scope.course ? 'app.course.pages' : 'app.pages',
      params: { pagePath: slug, courseSlug: scope.course?.slug },
    }))
