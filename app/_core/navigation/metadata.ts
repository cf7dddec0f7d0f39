import { ENVIRONMENT } from '../config/environment'
import { service } from '../kernel/service'

/** In pixels. */
const touchIcons = [57, 60, 72, 76, 114, 120, 144, 152, 180]
const icons = [32, 194, 96, 192, 16]

/** The head of the page. */
export const Metadata = service('Metadata', () => ({
  /** Sets the document's title when one is given; tells it either way. */
  title(text?: string) {
    if (text) document.title = text
    return document.title
  },

  canonical: (address: string) => replaceLinks('canonical', [{ href: address }]),

  /** Makes a picture of the hub the icon of the page. */
  media({ mediaId }: { mediaId: number }) {
    const icon = (size: number) => ({
      sizes: `${size}x${size}`,
      href: `${ENVIRONMENT.api.filesV1}/${mediaId}/view/?width=${size}&smart=true`,
    })
    replaceLinks('apple-touch-icon', touchIcons.map(icon))
    replaceLinks(
      'icon',
      icons.map((size) => ({ ...icon(size), type: 'image/png' })),
    )
  },

  /** Names the other languages of the hub, given as tags. */
  lang({ hub, country, languages }: { hub: string; country: string; languages: string[] }) {
    if (languages.length === 0) return
    replaceLinks('alternate', [
      ...languages.map((tag) => ({ hreflang: tag, href: `${hub}/${country}/${tag}` })),
      { hreflang: 'x-default', href: hub },
    ])
  },
}))

function replaceLinks(rel: string, links: Record<string, string>[]) {
  for (const link of document.querySelectorAll(`link[rel="${rel}"]`)) link.remove()
  for (const attributes of links) {
    const link = document.createElement('link')
    for (const [name, value] of Object.entries({ rel, ...attributes })) {
      link.setAttribute(name, value)
    }
    document.head.append(link)
  }
}
