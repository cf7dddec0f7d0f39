import { service } from '../kernel/service'

/** The head of the page. */
export const Metadata = service('Metadata', () => ({
  /** Sets the document's title when one is given; tells it either way. */
  title(text?: string) {
    if (text) document.title = text
    return document.title
  },
  canonical: (_address: string) => {},
  media: (_options: { mediaId?: number | string }) => {},
  lang: (_options: { hub: string; country: string; languages: string[] }) => {},
}))
