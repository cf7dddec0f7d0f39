import type { Id } from '@/_core/kernel/ids'
import { currentScreen } from '@/_core/navigation/router'

/** Whether the cards of the current screen are filtered by this tag or content type. */
export function isActiveFilter(kind: 'tags' | 'types', { id, slug }: { id?: Id; slug: string }) {
  const { params } = currentScreen.value
  const listed = [params[kind]].flat().map(String)
  const isListed = id !== undefined && listed.includes(String(id)) && listed.includes(slug)
  return isListed || (slug !== undefined && params[`${kind}Slug`] === slug)
}
