import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'

/** A label that the hub attaches to its content. */
export type HubTag = {
  id: Id
  slug: string
} & Optional<{
  name: string
}>
