import { ENVIRONMENT } from '../config/environment'
import { phonePlatform } from '../device/shell'

const player = /^(https:)?\/\/(www\.)?youtube(-nocookie)?\.com\/embed\//i

/**
 * Where a frame finds YouTube's player. It wants to know the web page around it, and on an iPhone the
 * app is none: a page of the web client holds it there, if the build names one.
 */
export function playerAddress(address: string) {
  const page = phonePlatform() === 'iOS' && ENVIRONMENT.url.youtubePage
  return page ? address.replace(player, page) : address
}
