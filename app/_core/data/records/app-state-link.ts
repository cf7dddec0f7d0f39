import type { Fields } from '../../kernel/fields'
import type { Optional } from '../../kernel/optional'

/**
 * A link from an entry or a comment to content of the hub. The social service returns it as the author's app
 * has sent it, unchecked: any field may be wrong.
 */
export type AppStateLink = Optional<{
  id: number | string
  /** The router state that the link opens, and its parameters. */
  name: string
  params: Fields
  /** The type of the linked content: "blog", "course", "event", "libraryFile", "pages" or "step". */
  type: string
  /** The search result from which the link was made. */
  data: object
}>
