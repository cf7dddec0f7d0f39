import { ENVIRONMENT } from '../config/environment'
import type { FileRecord } from '../data/records/file-record'
import { Authentication } from '../session/authentication'
import { readOutsideAddress } from './address'

const { api, cdn } = ENVIRONMENT

/**
 * The query parameters to add to a URL, such as { width: 390, smart: true }. Undefined values are left out.
 */
type Query = Record<string, string | number | boolean | undefined>

export function withQuery(address: string, query: Query) {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}=${encodeURIComponent(value!)}`)
  if (pairs.length === 0) return address
  // Insert the query before a "#", because browsers don't send the part of a URL that follows it.
  return address.replace(
    /^[^#]*/,
    (sent) => sent + (sent.includes('?') ? '&' : '?') + pairs.join('&'),
  )
}

/** The base URLs of stored files. The user's token is only added to URLs that begin with one of them. */
const fileServices = [
  api.filesV1,
  api.filesV2,
  cdn.images,
  // Stored videos have the path of the files service, but the host of the images.
  new URL(new URL(api.filesV2).pathname, cdn.images).href,
].map((service) => new URL(`${service}/`))

/**
 * Matches the part of a stored file's URL that follows the base URL, such as "55/view". Rejects encoded
 * slashes, because a server could decode them and leave the folder of the files.
 */
const ofFile = /^\d+\/(?!.*%(2f|5c))./i

/**
 * Parses the URL of a stored file. Returns undefined if the URL leads anywhere else, so that no other server
 * gets the user's token.
 */
export function readFileAddress(address: string): URL | undefined {
  const url = readOutsideAddress(address)
  const known = fileServices.find(({ host }) => host === url?.host)
  if (!url || !known) return
  // Replace "http:", which old pages still contain, with "https:": the token must only be sent encrypted.
  url.protocol = known.protocol
  const place = url.origin + url.pathname
  const isFile = ({ href }: URL) => place.startsWith(href) && ofFile.test(place.slice(href.length))
  return fileServices.some(isFile) ? url : undefined
}

/**
 * Adds the user's token to the URL of a stored file, because elements such as <img> can't send it in a
 * header. Other URLs stay unchanged. Call this again before each retry, because the token may have changed.
 */
export function withToken(address: string): string {
  const url = readFileAddress(address)
  if (!url) return address
  url.searchParams.delete('access_token')
  const token = Authentication().getToken()
  return withQuery(url.href, { access_token: token || undefined })
}

/**
 * Returns the URL of a stored file by its id. The URL contains the user's token, so that elements such as
 * <img> can load the file.
 */
export const fileAddress = (id: number, query: Query = {}, service = api.filesV1) =>
  withToken(withQuery(`${service}/${id}/view`, query))

/** Returns the id of a stored file from its URL, or undefined if the URL leads to anything else. */
export const readFileId = (address: string) =>
  Number(/\/(\d+)\/view\/?$/.exec(readFileAddress(address)?.pathname ?? '')?.[1]) || undefined

/**
 * Returns the URL of a stored file by its record. Uses the URL in the record if it is complete, and otherwise
 * builds one from the file's id.
 */
export const recordAddress = ({ id, url }: Pick<FileRecord, 'id' | 'url'>, query: Query = {}) =>
  url && readOutsideAddress(url) ? withToken(withQuery(url, query)) : fileAddress(id, query)

/** Returns the URL of a public image by its file id. No token is needed to load it. */
export const imageAddress = (id: number, query: Query) =>
  withQuery(`${cdn.images}/${id}/view`, query)

/** Returns the URL of a course's banner image. `hub` and `course` are the slugs of the hub and the course. */
export const bannerAddress = (hub: string, course: string) =>
  `${api.cavoraV2}/hubs/${hub}/courses/${course}/images/banner_web`

/** Returns the URL of a person's avatar. `profile` is the id of the person's profile. */
export const avatarAddress = (profile: number, query: Query) =>
  withQuery(`${api.profileV2}/${profile}/avatar`, query)

/**
 * Returns the attributes `src` and `srcset` for an image that fills the width of the screen. High-density
 * screens load it at double size.
 */
export function screenWideImage(id: number) {
  const width = window.innerWidth
  const fine = imageAddress(id, { width: 2 * width })
  return { src: imageAddress(id, { width }), srcset: `${fine} 2x` }
}
