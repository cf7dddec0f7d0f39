import type { Optional } from '../../kernel/optional'

/** What is said in a stored video, in one language. */
export type VideoSubtitle = {
  url: string
} & Optional<{
  /** A language tag. */
  language: string
  description: string
}>
