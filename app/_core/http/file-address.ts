import { ENVIRONMENT } from '../config/environment'
import type { FileRecord } from '../data/records/file-record'
import { Authentication } from '../session/authentication'
import { readOutsideAddress } from './address'

const { api, cdn } = ENVIRONMENT

/**
 * The query parameters for the URL of a file, such as { width: 390, smart: true }. Undefined values are left
 * out.
 */
type Query = Record<string, string | number | boolean | undefined>

export function withQuery(address: string, query: Query) {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}=${encodeURIComponent(value!)}`)
  if (pairs.length === 0) return address
  // Insert the query before a "#", because browsers don't send what follows it.
  return address.replace(
    /^[^#]*/,
    (sent) => sent + (sent.includes('?') ? '&' : '?') + pairs.join('&'),
  )
}

/** The base URLs of stored files. Only these URLs may contain the session's token. */
const fileServices = [
  api.filesV1,
  api.filesV2,
  cdn.images,
  // The base URL of stored videos: the host is that of the images, and the path that of the files service.
  new URL(new URL(api.filesV2).pathname, cdn.images).href,
].map((service) => new URL(`${service}/`))

/**
 * Matches the path of a file below a base URL, such as "55/view". Encoded slashes could lead out of that
 * path.
 */
const filePathPattern = /^\d+\/(?!.*%(2f|5c))./i

/** Parses a URL as browsers do. Returns undefined if it isn't the URL of a stored file. */
export function readFileAddress(address: string): URL | undefined {
  const url = readOutsideAddress(address)
  const known = fileServices.find(({ host }) => host === url?.host)
  if (!url || !known) return
  // Replace "http:", which old pages still contain, with "https:": the token must only be sent encrypted.
  url.protocol = known.protocol
  const place = url.origin + url.pathname
  const isFile = ({ href }: URL) =>
    place.startsWith(href) && filePathPattern.test(place.slice(href.length))
  return fileServices.some(isFile) ? url : undefined
}

/**
 * Adds the current token to the URL of a stored file, because elements such as <img> can't send the
 * Authorization header. Replaces an older token. Call it again before each retry: the token may have changed.
 */
export function withToken(address: string): string {
  const url = readFileAddress(address)
  if (!url) return address
  url.searchParams.delete('access_token')
  const token = Authentication().getToken()
  return withQuery(url.href, { access_token: token || undefined })
}

/** Returns the URL of a stored file with the session's token, for elements such as <img>. */
export const fileAddress = (id: number, query: Query = {}, service = api.filesV1) =>
  withToken(withQuery(`${service}/${id}/view`, query))

/** Returns the id of the stored file that a URL leads to, or undefined if it leads elsewhere. */
export const readFileId = (address: string) =>
  Number(/\/(\d+)\/view\/?$/.exec(readFileAddress(address)?.pathname ?? '')?.[1]) || undefined

/**
 * Returns the URL from a file's record, with the query added. If that URL is missing or relative, builds one
 * from the file's id.
 */
export const recordAddress = ({ id, url }: Pick<FileRecord, 'id' | 'url'>, query: Query = {}) =>
  url && readOutsideAddress(url) ? withToken(withQuery(url, query)) : fileAddress(id, query)

/** Returns the URL of a public image, by the id of its file. */
export const imageAddress = (id: number, query: Query) =>
  withQuery(`${cdn.images}/${id}/view`, query)

/** Returns the URL of a course's banner, by the slugs of its hub and the course. */
export const bannerAddress = (hub: string, course: string) =>
  `${api.cavoraV2}/hubs/${hub}/courses/${course}/images/banner_web`

/** Returns the URL of a person's avatar, by the id of their profile. */
export const avatarAddress = (profile: number, query: Query) =>
  withQuery(`${api.profileV2}/${profile}/avatar`, query)

/**
 * Returns the attributes of an <img> as wide as the screen, with an image of double size for high-density
 * screens.
 */
export function screenWideImage(id: number) {
  const width = window.innerWidth
  const doubleSize = imageAddress(id, { width: 2 * width })
  return { src: imageAddress(id, { width }), srcset: `${doubleSize} 2x` }
}
