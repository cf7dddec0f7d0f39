import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'

/** A tag with which a hub groups its content, such as "First aid". */
export type HubTag = {
  id: Id
  slug: string
} & Optional<{
  name: string
}>
