import { ENVIRONMENT } from '../config/environment'
import { service } from '../kernel/service'

/** The widths (px) of the icons that the page offers to phones (`touchIcons`) and browsers (`icons`). */
const touchIcons = [57, 60, 72, 76, 114, 120, 144, 152, 180]
const icons = [32, 194, 96, 192, 16]

/** Writes the title and the links in the page's head. */
export const Metadata = service('Metadata', () => ({
  /** Sets the document's title if one is given. Returns the current title. */
  title(text?: string) {
    if (text) document.title = text
    return document.title
  },

  canonical: (address: string) => replaceLinks('canonical', [{ href: address }]),

  /** Uses a picture of the hub as the page's icon, or else the app's own icons. */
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

  /** Adds links to the hub in its other languages to the page's head. The languages are given as tags. */
  lang({ hub, country, languages }: { hub: string; country: string; languages: string[] }) {
    if (languages.length === 0) return
    replaceLinks('alternate', [
      ...languages.map((tag) => ({ hreflang: tag, href: `${hub}/${country}/${tag}` })),
      { hreflang: 'x-default', href: hub },
    ])
  },

  // Descriptions for search engines and social networks are only logged in development, because neither of
  // them reads this page.
  description: debug,
  facebook: debug,
  keywords: debug,
  twitter: debug,
}))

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
