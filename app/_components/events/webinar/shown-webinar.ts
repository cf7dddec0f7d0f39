import { parse } from 'tinyduration'
import type { Webinar } from '@/_core/data/records/webinar'
import { SocialWebinarsPanelists, SocialWebinarsRegistrants } from '@/_core/data/webinars'
import { imageAddress } from '@/_core/http/file-address'

export const posterOf = ({ posterUrl, posterFileId }: Webinar) =>
  posterUrl || (posterFileId ? imageAddress(posterFileId, { smart: true, width: 640 }) : undefined)

/** Returns the live stream as a source for the player, or undefined if the webinar is not live. */
export const streamOf = ({ status, player }: Webinar) =>
  status === 'LIVE' && player?.hls ? { src: player.hls, type: 'application/x-mpegURL' } : undefined

const hour = 3_600_000
const day = 24 * hour

/**
 * Returns the duration of a webinar in hours if it is longer than two hours, else in minutes. Returns a value
 * that is no duration unchanged.
 */
export function durationOf({ duration }: Webinar) {
  const length = typeof duration === 'string' ? milliseconds(duration) : duration
  if (!length) return duration
  return length > 2 * hour ? length / hour : length / 60_000
}

function milliseconds(text: string) {
  try {
    const { years = 0, months = 0, weeks = 0, days = 0, ...time } = parse(text)
    const { hours = 0, minutes = 0, seconds = 0 } = time
    const date = years * 365 + months * 30 + weeks * 7 + days
    return date * day + hours * hour + minutes * 60_000 + seconds * 1000
  } catch {
    return undefined
  }
}

/** Returns a copy of a webinar with the fields that views and the hub's pages need. */
export function shownWebinar(webinar: Webinar) {
  const keys = { webinarsToken: webinar.token }
  return {
    ...webinar,
    duration: durationOf(webinar),
    posterUrl: posterOf(webinar),
    player: webinar.player && { ...webinar.player, hlsUrl: streamOf(webinar) },
    panelists: SocialWebinarsPanelists.nested(webinar.panelists, keys),
    registrants: SocialWebinarsRegistrants.nested(webinar.registrants, keys),
  }
}
