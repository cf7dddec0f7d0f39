import { ENVIRONMENT } from '@/_core/config/environment'
import { fileAddress, readFileAddress } from '@/_core/http/file-address'

export interface VideoSource {
  src: string
  /** The MIME type of the video, such as "video/mp4" or "application/x-mpegURL". */
  type: string
  /** The name of this version of the video in the menu of qualities. */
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
    src: fileAddress(id, { format: 'mp4', quality }, filesServiceOfPoster(poster)),
    type: 'video/mp4',
    label: `${quality}p`,
    res: quality,
  }))

/**
 * Returns the URL of the files service for a video: on the host of its poster if that is a subdomain of ours,
 * such as "cdn", else the default one.
 */
function filesServiceOfPoster(poster = '') {
  const { origin, hostname = '' } = readFileAddress(poster) ?? {}
  const isOwnHost = /^[a-z]{3}\./i.test(hostname) && hostname.slice(4) === domain
  return isOwnHost ? origin + new URL(filesV2).pathname : filesV2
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
