import type { Optional } from '../../kernel/optional'

/** A label that the hub attaches to its content. */
export type HubTag = {
  id: number
  slug: string
} & Optional<{
  name: string
}>
