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
  [
    'nothing if it has no pictures, and its location is 0, 0',
    { location: { latitude: 0, longitude: 0 } },
    {},
    undefined,
  ],
  [
    'its pictures if it has no location, and its webinar no poster',
    pictures,
    {},
    files('pictures', 1),
  ],
  [
    'the poster of its webinar rather than its pictures',
    pictures,
    { posterFileId: 2 },
    files('pictures', 2),
  ],
  [
    'a map of its location rather than the poster of its webinar',
    place,
    { posterFileId: 2 },
    { kind: 'map' },
  ],
  [
    'the recordings of its webinar rather than a map',
    place,
    { recordings, player },
    files('recordings', 3),
  ],
  ['nothing if the list of recordings is empty', place, { recordings: [] }, undefined],
  [
    'the live stream rather than recordings or a map',
    place,
    { status: 'LIVE', player, recordings },
    { kind: 'stream' },
  ],
  [
    'no map while its webinar is live, even if there is no stream',
    place,
    { status: 'LIVE' },
    undefined,
  ],
])(
  'chooses the picture, map or video to show above an event in a list: %s',
  (_, event, webinar, expected) => {
    const media = chooseMedia(
      { id: 1, slug: 's', type: 'EVENTS', ...event },
      { token: 't', ...webinar },
    )
    expect({ media }).toMatchObject({ media: expected })
  },
)
