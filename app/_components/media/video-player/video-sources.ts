import { ENVIRONMENT } from '@/_core/config/environment'
import { fileAddress, readFileAddress } from '@/_core/http/file-address'

export interface VideoSource {
  src: string
  /** Such as "video/mp4" or "application/x-mpegURL". */
  type: string
  /** Names it in the menu of qualities. */
  label?: string
  /** The lines of its picture. */
  res?: number
}

const { filesV2, hostname: domain } = ENVIRONMENT.api

/** The best one first. */
const qualities = [720, 480]

/** What the platform has made of a stored video, with the session's token of this moment. */
export const storedVideo = (id: number, poster?: string): VideoSource[] =>
  qualities.map((quality) => ({
    src: fileAddress(id, { format: 'mp4', quality }, serviceBeside(poster)),
    type: 'video/mp4',
    label: `${quality}p`,
    res: quality,
  }))

/** A video comes from where its poster does, when that is a host of ours such as "cdn". */
function serviceBeside(poster = '') {
  const { origin, hostname = '' } = readFileAddress(poster) ?? {}
  const isNamed = /^[a-z]{3}\./i.test(hostname) && hostname.slice(4) === domain
  return isNamed ? origin + new URL(filesV2).pathname : filesV2
}

export const storedStill = (id: number) =>
  fileAddress(id, { format: 'thumbnail', smart: true, width: 1280 }, filesV2)

/** Only streams are told apart by their address: some services do not know their type. */
export const isStream = ({ src }: VideoSource) => src.includes('.m3u8')

/** The list of a stream's pieces, past any cache that has kept an old one. */
export const freshStream = (source: VideoSource): VideoSource => ({
  ...source,
  src: `${source.src}${source.src.includes('?') ? '&' : '?'}cache=${Date.now()}`,
})
