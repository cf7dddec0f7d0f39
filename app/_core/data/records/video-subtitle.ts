import type { Optional } from '../../kernel/optional'

/** The subtitles of a stored video in one language. */
export type VideoSubtitle = {
  url: string
} & Optional<{
  /** A language tag. */
  language: string
  description: string
}>
