import { ENVIRONMENT } from '../config/environment'
import type { FileRecord } from '../data/records/file-record'
import { Authentication } from '../session/authentication'
import { readOutsideAddress } from './address'

const { api, cdn } = ENVIRONMENT

/** What a service is asked for: { width: 390, smart: true }. What is undefined is left out. */
type Query = Record<string, string | number | boolean | undefined>

export function withQuery(address: string, query: Query) {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}=${encodeURIComponent(value!)}`)
  if (pairs.length === 0) return address
  // Before a "#": what stands behind that is not sent.
  return address.replace(
    /^[^#]*/,
    (sent) => sent + (sent.includes('?') ? '&' : '?') + pairs.join('&'),
  )
}

/** Where stored files are shown: only these are told the session's token. */
const fileServices = [
  api.filesV1,
  api.filesV2,
  cdn.images,
  // A video comes from the host of its poster.
  new URL(new URL(api.filesV2).pathname, cdn.images).href,
].map((service) => new URL(`${service}/`))

/** Below a service: "55/view", or whatever else a file's record names below its id. */
const ofFile = /^\d+\/(?!.*%(2f|5c))./i

/** Reads an address as browsers do, and gives it only if all of it is that of a stored file. */
export function readFileAddress(address: string): URL | undefined {
  const url = readOutsideAddress(address)
  const known = fileServices.find(({ host }) => host === url?.host)
  if (!url || !known) return
  // Some pages are older than the encryption of the platform: the token does not go without.
  url.protocol = known.protocol
  const place = url.origin + url.pathname
  const isFile = ({ href }: URL) => place.startsWith(href) && ofFile.test(place.slice(href.length))
  return fileServices.some(isFile) ? url : undefined
}

/**
 * The elements of a page cannot send the session's header: the token of the moment goes into the
 * address of a stored file, in place of an older one. Ask again for each new try.
 */
export function withToken(address: string): string {
  const url = readFileAddress(address)
  if (!url) return address
  url.searchParams.delete('access_token')
  const token = Authentication().getToken()
  return withQuery(url.href, { access_token: token || undefined })
}

/** The address of a stored file, for an element of the page. */
export const fileAddress = (id: number, query: Query = {}, service = api.filesV1) =>
  withToken(withQuery(`${service}/${id}/view`, query))

/** Which stored file an address leads to; nothing when it leads elsewhere. */
export const readFileId = (address: string) =>
  Number(/\/(\d+)\/view\/?$/.exec(readFileAddress(address)?.pathname ?? '')?.[1]) || undefined

/** The address from a file's record, cut to size; the usual one where that is missing or relative. */
export const recordAddress = ({ id, url }: Pick<FileRecord, 'id' | 'url'>, query: Query = {}) =>
  url && readOutsideAddress(url) ? withToken(withQuery(url, query)) : fileAddress(id, query)

/** A picture for everybody, given the id of its file. */
export const imageAddress = (id: number, query: Query) =>
  withQuery(`${cdn.images}/${id}/view`, query)

/** The address of a course's wide picture, given the slugs of its hub and its own. */
export const bannerAddress = (hub: string, course: string) =>
  `${api.cavoraV2}/hubs/${hub}/courses/${course}/images/banner_web`

/** The address of a person's portrait, given the id of their profile. */
export const avatarAddress = (profile: number, query: Query) =>
  withQuery(`${api.profileV2}/${profile}/avatar`, query)

/** What an <img> as wide as the screen needs: on dense screens it takes the finer one. */
export function screenWideImage(id: number) {
  const width = window.innerWidth
  const fine = imageAddress(id, { width: 2 * width })
  return { src: imageAddress(id, { width }), srcset: `${fine} 2x` }
}
