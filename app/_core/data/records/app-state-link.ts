import type { Fields } from '../../kernel/fields'
import type { Optional } from '../../kernel/optional'

/**
 * A link from an entry or a comment to content of the hub. The social service gives it back as the
 * writer's app has sent it: nothing in it can be relied on.
 */
export type AppStateLink = Optional<{
  id: number | string
  /** The screen that it opens, and with what. */
  name: string
  params: Fields
  /** "blog", "course", "event", "libraryFile", "pages" or "step". */
  type: string
  /** The result of the search from which it was made. */
  data: object
}>
