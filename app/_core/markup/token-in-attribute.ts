import { withWantedToken } from './written-address'

const media = ['audio', 'img', 'source', 'track', 'video']

/**
 * Adds the session's token to the URL of an image, a video or a recording that has an "access_token"
 * parameter. Frames get no token, because their page could read it, and links get none, because people
 * copy them.
 */
export function tokenInAttribute(tag: string, name: string, value: string): string {
  if (!value.includes('access_token')) return value
  if (name === 'style') return tokenInStyle(value)
  if (!media.includes(tag)) return value
  if (name === 'srcset') return tokenInChoices(value)
  return name === 'src' || name === 'poster' ? withWantedToken(value) : value
}

/** Matches a URL in a `srcset` with its descriptor: "a.png 2x". */
const choice = /([^\s,](?:\S*[^\s,])?)([^,]*)/g

/**
 * Adds the token to URLs in a `srcset`. Rebuilds the list, so that the browser cannot read two of its
 * URLs as one.
 */
const tokenInChoices = (choices: string) =>
  [...choices.matchAll(choice)]
    .map(([, address, size]) => `${withWantedToken(address!)} ${size!.trim()}`.trim())
    .join(', ')

/** Matches a complete `url()`, or a quoted string, in which the text "url()" has no meaning. */
const addressOrText = /url\(\s*(["']?)([^"'()\s]+)\1\s*\)|"[^"\n\r\f]*"|'[^'\n\r\f]*'/gi

function tokenInStyle(style: string) {
  // Don't add the token to a style with escapes, comments or unclosed quotes. The browser may find other
  // URLs in such a style than this code does, and could send the token to a foreign server.
  const isPlain = !/\\|\/\*/.test(style) && !/["']|url\(/i.test(style.replace(addressOrText, ' '))
  if (!isPlain) return style
  return style.replace(addressOrText, (written, _, address = '') => {
    const wanted = withWantedToken(address)
    return wanted === address ? written : `url("${wanted}")`
  })
}
