import { ENVIRONMENT } from '@/_core/config/environment'
import { fileAddress, readFileAddress } from '@/_core/http/file-address'

export interface VideoSource {
  src: string
  /** Such as "video/mp4" or "application/x-mpegURL". */
  type: string
  /** The name in the menu of qualities. */
  label?: string
  /** The vertical resolution in lines, such as 720. */
  res?: number
}

const { filesV2, hostname: domain } = ENVIRONMENT.api

/** The resolutions of stored videos, the best first. */
const qualities = [720, 480]

/** The encoded versions of a stored video. Their URLs contain the session's current token. */
export const storedVideo = (id: number, poster?: string): VideoSource[] =>
  qualities.map((quality) => ({
    src: fileAddress(id, { format: 'mp4', quality }, serviceBeside(poster)),
    type: 'video/mp4',
    label: `${quality}p`,
    res: quality,
  }))

/** Returns the files service on the poster's host, if that is a subdomain of ours such as "cdn". */
function serviceBeside(poster = '') {
  const { origin, hostname = '' } = readFileAddress(poster) ?? {}
  const isNamed = /^[a-z]{3}\./i.test(hostname) && hostname.slice(4) === domain
  return isNamed ? origin + new URL(filesV2).pathname : filesV2
}

export const storedStill = (id: number) =>
  fileAddress(id, { format: 'thumbnail', smart: true, width: 1280 }, filesV2)

/** Recognises a stream by its URL, because some services do not know its type. */
export const isStream = ({ src }: VideoSource) => src.includes('.m3u8')

/** Adds a parameter to the URL of a stream's playlist, so that no cache returns an old one. */
export const freshStream = (source: VideoSource): VideoSource => ({
  ...source,
  src: `${source.src}${source.src.includes('?') ? '&' : '?'}cache=${Date.now()}`,
})
