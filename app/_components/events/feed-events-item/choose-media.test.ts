import { expect, it } from 'vitest'
import type { HubEvent } from '@/_core/data/records/article'
import type { Webinar } from '@/_core/data/records/webinar'
import { chooseMedia } from './choose-media'

const pictures = { content: { images: [{ id: 1 }] } }
const place = { ...pictures, location: { latitude: 0, longitude: 4 } }
const recordings = [{ file: { id: 3 } }]
const player = { hls: 'https://streams.example/live.m3u8' }
const files = (kind: string, id: number) => ({ kind, items: [{ file: { id } }] })

it.each<[string, Partial<HubEvent>, Partial<Webinar>, object | undefined]>([
  ['nothing for a place at 0, 0', { location: { latitude: 0, longitude: 0 } }, {}, undefined],
  ['its pictures', pictures, {}, files('pictures', 1)],
  ['the poster before those', pictures, { posterFileId: 2 }, files('pictures', 2)],
  ['the map before the poster', place, { posterFileId: 2 }, { kind: 'map' }],
  ['recordings before the map', place, { recordings, player }, files('recordings', 3)],
  ['nothing for an empty list of them', place, { recordings: [] }, undefined],
  ['the stream before all', place, { status: 'LIVE', player, recordings }, { kind: 'stream' }],
  ['no map while it is live', place, { status: 'LIVE' }, undefined],
])('chooses what to show above an event: %s', (_, event, webinar, expected) => {
  const media = chooseMedia(
    { id: 1, slug: 's', type: 'EVENTS', ...event },
    { token: 't', ...webinar },
  )
  expect({ media }).toMatchObject({ media: expected })
})
