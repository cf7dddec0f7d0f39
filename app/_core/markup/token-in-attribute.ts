import { withWantedToken } from './written-address'

const media = ['audio', 'img', 'source', 'track', 'video']

/**
 * Puts the session's token where an attribute wants it for a picture, a video or a recording. A frame
 * gets none, since its page could read it; nor does a link, which people copy.
 */
export function tokenInAttribute(tag: string, name: string, value: string): string {
  if (!value.includes('access_token')) return value
  if (name === 'style') return tokenInStyle(value)
  if (!media.includes(tag)) return value
  if (name === 'srcset') return tokenInChoices(value)
  return name === 'src' || name === 'poster' ? withWantedToken(value) : value
}

/** An address, and what it is good for: "a.png 2x". */
const choice = /([^\s,](?:\S*[^\s,])?)([^,]*)/g

/** Written anew, so that the browser cannot take two of these addresses for one. */
const tokenInChoices = (choices: string) =>
  [...choices.matchAll(choice)]
    .map(([, address, size]) => `${withWantedToken(address!)} ${size!.trim()}`.trim())
    .join(', ')

/** A whole url(), or a text in quotes, in which a url() is none. */
const addressOrText = /url\(\s*(["']?)([^"'()\s]+)\1\s*\)|"[^"\n\r\f]*"|'[^'\n\r\f]*'/gi

function tokenInStyle(style: string) {
  // With escapes, comments or something left open, the browser may see the addresses elsewhere than
  // we do: one of ours could lie within one of somebody else.
  const isPlain = !/\\|\/\*/.test(style) && !/["']|url\(/i.test(style.replace(addressOrText, ' '))
  if (!isPlain) return style
  return style.replace(addressOrText, (written, _, address = '') => {
    const wanted = withWantedToken(address)
    return wanted === address ? written : `url("${wanted}")`
  })
}
