import { ENVIRONMENT } from '../config/environment'
import { readFileAddress, withQuery, withToken } from '../http/file-address'

const { cdn, file } = ENVIRONMENT

/**
 * Adds the session's token to the URL of a stored file if the URL has an "access_token" parameter. In
 * markup this parameter is empty or outdated, because markup never gets to know the current token.
 */
export const addRequestedToken = (address: string) =>
  readFileAddress(address)?.searchParams.has('access_token') ? withToken(address) : address

/**
 * Returns the URL from which to load an image in markup. Files of the platform come from the image
 * host, and are no wider than a phone needs.
 */
export function markupImageUrl(address: string): string {
  const url = readFileAddress(address)
  if (!url) return address
  if (url.pathname.includes(cdn.downloadFilesPath)) {
    url.host = cdn.imagesHost
    url.pathname = url.pathname.replace(cdn.downloadFilesPath, '')
  }
  const isTooWide = Number(url.searchParams.get('width')) > file.maxWidth
  if (isTooWide) url.searchParams.delete('height')
  // The URL may already have a `width`. It need not be removed, because the image host uses the last one.
  const width = isTooWide ? file.maxWidth : undefined
  return withQuery(withToken(url.href), { quality: file.quality, width })
}
