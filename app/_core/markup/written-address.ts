import { ENVIRONMENT } from '../config/environment'
import { readFileAddress, withQuery, withToken } from '../http/file-address'

const { cdn, file } = ENVIRONMENT

/**
 * A text never learns the session's token. It says where one is wanted, with an "access_token" that
 * is empty or old, and a stored file gets it.
 */
export const withWantedToken = (address: string) =>
  readFileAddress(address)?.searchParams.has('access_token') ? withToken(address) : address

/**
 * The address of a picture in what somebody has written: the files of the platform come from the
 * image host, no wider than a phone needs.
 */
export function writtenImageAddress(address: string): string {
  const url = readFileAddress(address)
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
