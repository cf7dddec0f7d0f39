import type { Fields } from '../../kernel/fields'
import type { Optional } from '../../kernel/optional'

/**
 * A link that an author has added to a post or comment, and that opens content of the hub, such as a course.
 * The social service stores links without checking them, so any field may be wrong.
 */
export type AppStateLink = Optional<{
  id: number | string
  /** The name of the router state that the link opens, and the parameters of that state. */
  name: string
  params: Fields
  /** The type of the linked content: "blog", "course", "event", "libraryFile", "pages" or "step". */
  type: string
  /** The linked content itself, as the hub's search returned it when the author added the link. */
  data: object
}>
