import type { Id } from '@/_core/kernel/ids'
import { currentScreen } from '@/_core/navigation/router'

/** Whether the screen's address narrows its cards to a tag or a type. */
export function filtersBy(kind: 'tags' | 'types', { id, slug }: { id?: Id; slug: string }) {
  const { params } = currentScreen.value
  const listed = [params[kind]].flat().map(String)
  const isListed = id !== undefined && listed.includes(String(id)) && listed.includes(slug)
  return isListed || (slug !== undefined && params[`${kind}Slug`] === slug)
}
