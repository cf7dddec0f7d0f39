import type { Optional } from '../../kernel/optional'

/** The subtitles of a stored video in one language. */
export type VideoSubtitle = {
  url: string
} & Optional<{
  /** The language of the subtitles, as a tag such as "en". */
  language: string
  description: string
}>
