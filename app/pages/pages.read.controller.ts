import type { Article } from '@/_core/data/records/article'
import { scope } from '@/_core/kernel/scope'
import { fillIn } from '@/_core/markup/fill-in'
import { guardResult } from '@/_core/navigation/guard-result'
import { currentScreen } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'

/** Shows a page that the hub's editors have written for the hub or for one of its courses. */
export function PagesReadController() {
  const page = guardResult<Article>('page')
  const isOfCourse = currentScreen.value.name === 'app.course.pages'
  const owner = () => (isOfCourse ? scope.course : scope.hub)?.content?.name ?? ''
  useScreenTitle(() => fillIn(page.content?.title) || page.slug, owner)
  return { page }
}
