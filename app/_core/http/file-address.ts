import { ENVIRONMENT } from '../config/environment'
import { Authentication } from '../session/authentication'
import { readOutsideAddress } from './address'

const { api, cdn, file } = ENVIRONMENT

/** What a service is asked for: { width: 390, smart: true }. What is undefined is left out. */
type Query = Record<string, string | number | boolean | undefined>

function withQuery(address: string, query: Query) {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}=${encodeURIComponent(value!)}`)
  if (pairs.length === 0) return address
  return address + (address.includes('?') ? '&' : '?') + pairs.join('&')
}

/** The hosts that know the session: only they are told its token. */
const platformHosts = [api.filesV1, cdn.images].map((address) => new URL(address))

function readPlatformAddress(address: string) {
  const url = readOutsideAddress(address)
  const known = platformHosts.find(({ host }) => host === url?.host)
  if (!url || !known) return
  // Some pages are older than the encryption of the platform: the token does not go without.
  url.protocol = known.protocol
  return url
}

export const isOnPlatform = (address: string) => readPlatformAddress(address) !== undefined

/**
 * The elements of a page cannot send the session's header: the token of the moment goes into the
 * address, in place of an older one. Ask again for each new try.
 */
export function withToken(address: string): string {
  const url = readPlatformAddress(address)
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
  Number(/\/(\d+)\/view$/.exec(readPlatformAddress(address)?.pathname ?? '')?.[1]) || undefined

/** The address from a file's record, cut to size. */
export const recordAddress = ({ url }: { url: string }, query: Query = {}) =>
  withToken(withQuery(url, query))

/** A picture for everybody, given the id of its file. */
export const imageAddress = (id: number, query: Query) =>
  withQuery(`${cdn.images}/${id}/view`, query)

/** The address of a course's wide picture, given the slugs of its hub and its own. */
export const bannerAddress = (hub: string, course: string, query: Query) =>
  withQuery(`${api.cavoraV2}/hubs/${hub}/courses/${course}/images/banner_web/`, query)

/** The address of a person's portrait, given the id of their profile. */
export const avatarAddress = (profile: number, query: Query) =>
  withQuery(`${api.profileV2}/${profile}/avatar`, query)

/**
 * The address of a picture in what a hub has written: the files of the platform come from the image
 * host, no wider than a phone needs.
 */
export function writtenImageAddress(address: string): string {
  const url = readPlatformAddress(address)
  if (!url) return address
  if (url.pathname.includes(cdn.downloadFilesPath)) {
    url.host = cdn.imagesHost
    url.pathname = url.pathname.replace(cdn.downloadFilesPath, '')
  }
  const isTooWide = Number(url.searchParams.get('width')) > file.maxWidth
  if (isTooWide) url.searchParams.delete('height')
  // Of two widths the host takes the last.
  const width = isTooWide ? file.maxWidth : undefined
  return withQuery(withToken(url.href), { quality: file.quality, width })
}

/** What an <img> as wide as the screen needs: on dense screens it takes the finer one. */
export function screenWideImage(id: number) {
  const width = window.innerWidth
  const fine = imageAddress(id, { width: 2 * width })
  return { src: imageAddress(id, { width }), srcset: `${fine} 2x` }
}
