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

  /** Makes a picture of the hub the icon of the page; without one it has the app's own. */
  media({ mediaId }: { mediaId?: number } = {}) {
    const icon = (size: number, name: string) => ({
      sizes: `${size}x${size}`,
      href: mediaId
        ? `${ENVIRONMENT.api.filesV1}/${mediaId}/view/?width=${size}&smart=true`
        : `assets/images/favicons/${name}-${size}x${size}.png`,
    })
    replaceLinks(
      'apple-touch-icon',
      touchIcons.map((size) => icon(size, 'apple-touch-icon')),
    )
    replaceLinks(
      'icon',
      icons.map((size) => ({
        ...icon(size, size === 192 ? 'android-chrome' : 'favicon'),
        type: 'image/png',
      })),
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

  // No search engine or social network reads the page of a phone.
  description: debug,
  facebook: debug,
  keywords: debug,
  twitter: debug,
}))

/** The same head, by its other name. */
export const MetadataBase = Metadata

function debug(value: unknown) {
  if (ENVIRONMENT.name === 'DEVELOPMENT') console.debug(value)
}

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
