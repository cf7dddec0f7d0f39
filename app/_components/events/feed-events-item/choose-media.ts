import type { VideoSource } from '@/_components/media/video-player/video-sources'
import type { HubEvent } from '@/_core/data/records/article'
import type { NetworkAttachment } from '@/_core/data/records/network-entry'
import type { Webinar } from '@/_core/data/records/webinar'
import { fillIn } from '@/_core/markup/fill-in'
import type { MapPlace } from '../map-visualization/map-visualization.controller'
import { posterOf, streamOf } from '../webinar/shown-webinar'

export type EventMedia =
  | { kind: 'stream'; source: VideoSource; poster?: string }
  | { kind: 'recordings' | 'pictures'; items: NetworkAttachment[] }
  | { kind: 'map'; place: MapPlace }

/** Returns what to show above an event: the stream while it is live, else recordings, map or pictures. */
export function chooseMedia(event: HubEvent, webinar?: Webinar): EventMedia | undefined {
  if (webinar?.status === 'LIVE') {
    const source = streamOf(webinar)
    return source && { kind: 'stream', source, poster: posterOf(webinar) }
  }
  // Even an empty list of recordings means that the event is over, so its map is no longer useful.
  if (webinar?.recordings) return mediaIfAny('recordings', webinar.recordings)

  const { latitude, longitude } = event.location ?? {}
  if (latitude || longitude) {
    const point = { latitude: latitude ?? 0, longitude: longitude ?? 0 }
    return { kind: 'map', place: { ...point, title: fillIn(event.content?.title), model: event } }
  }
  const poster = webinar?.posterFileId && {
    type: 'IMAGE' as const,
    ...webinar.posterFile,
    id: webinar.posterFileId,
  }
  const files = poster ? [poster] : (event.content?.images ?? [])
  return mediaIfAny(
    'pictures',
    files.map((file) => ({ file })),
  )
}

const mediaIfAny = (kind: 'recordings' | 'pictures', items: NetworkAttachment[]) =>
  items.length > 0 ? { kind, items } : undefined
