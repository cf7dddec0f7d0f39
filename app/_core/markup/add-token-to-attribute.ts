import { addRequestedToken } from './markup-urls'

const media = ['audio', 'img', 'source', 'track', 'video']

/**
 * Adds the session's token to the URL of an image, a video or a recording that has an "access_token"
 * parameter. An iframe gets no token, because its page could read it, and links get none, because people copy
 * them.
 */
export function addTokenToAttribute(tag: string, name: string, value: string): string {
  if (!value.includes('access_token')) return value
  if (name === 'style') return addTokenToStyle(value)
  if (!media.includes(tag)) return value
  if (name === 'srcset') return addTokenToSrcset(value)
  return name === 'src' || name === 'poster' ? addRequestedToken(value) : value
}

/** Matches a URL in a `srcset` with its descriptor: "a.png 2x". */
const srcsetEntry = /([^\s,](?:\S*[^\s,])?)([^,]*)/g

/**
 * Adds the token to URLs in a `srcset`. Rebuilds the list, so that the browser cannot read two of its
 * URLs as one.
 */
const addTokenToSrcset = (srcset: string) =>
  [...srcset.matchAll(srcsetEntry)]
    .map(([, address, size]) => `${addRequestedToken(address!)} ${size!.trim()}`.trim())
    .join(', ')

/** Matches a complete `url()`, or a quoted string, in which the text "url()" has no meaning. */
const addressOrText = /url\(\s*(["']?)([^"'()\s]+)\1\s*\)|"[^"\n\r\f]*"|'[^'\n\r\f]*'/gi

function addTokenToStyle(style: string) {
  // Don't add the token to a style with escapes, comments or unclosed quotes. The browser may find other
  // URLs in such a style than this code does, and could send the token to a foreign server.
  const isPlain = !/\\|\/\*/.test(style) && !/["']|url\(/i.test(style.replace(addressOrText, ' '))
  if (!isPlain) return style
  return style.replace(addressOrText, (written, _, address = '') => {
    const wanted = addRequestedToken(address)
    return wanted === address ? written : `url("${wanted}")`
  })
}
