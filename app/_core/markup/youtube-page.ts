import { ENVIRONMENT } from '../config/environment'
import { phonePlatform } from '../device/shell'

const player = /^(https:)?\/\/(www\.)?youtube(-nocookie)?\.com\/embed\//i

/**
 * Returns the URL to load in an iframe. YouTube's player works only within a web page, which the iOS app is
 * not. So for a YouTube video on iOS, returns a page of the web client that contains the player, if the build
 * has configured one.
 */
export function playerAddress(address: string) {
  const page = phonePlatform() === 'iOS' && ENVIRONMENT.url.youtubePage
  return page ? address.replace(player, page) : address
}
