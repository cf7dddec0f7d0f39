import { readMedia } from '../media/media.ts'
import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'

/** The subtitles of the demo video. Requests for them need no session. */
export const subtitles = service()

subtitles.get('/:file{heart-rhythm\\.(?:en|nl)\\.vtt}', (c) =>
  c.body(readMedia(c.req.param('file')), 200, { 'Content-Type': 'text/vtt' }),
)

/**
 * A live stream for tests of the video player. It alternates between two video segments of six seconds, and
 * is endless unless it belongs to a webinar that has finished.
 */
export const streams = service()

const seconds = 6

streams.get('/:name/live.m3u8', (c) => {
  const newest = Math.floor(Date.now() / 1000 / seconds)
  const window = Array.from({ length: 5 }, (_, index) => newest - 4 + index)
  const lines = window.flatMap((number) => [
    '#EXT-X-DISCONTINUITY',
    `#EXTINF:${seconds},`,
    `live-${number % 2}.m2ts?number=${number}`,
  ])
  const head = [
    '#EXTM3U',
    '#EXT-X-VERSION:3',
    `#EXT-X-TARGETDURATION:${seconds}`,
    `#EXT-X-MEDIA-SEQUENCE:${window[0]}`,
    `#EXT-X-DISCONTINUITY-SEQUENCE:${window[0]}`,
  ]
  const webinar = c.env.records.webinars.find(({ token }) => token === c.req.param('name'))
  const end = webinar?.status === 'FINISHED' ? ['#EXT-X-ENDLIST'] : []
  return c.body([...head, ...lines, ...end, ''].join('\n'), 200, {
    'Content-Type': 'application/x-mpegURL',
  })
})

streams.get('/:name/:segment{live-[01]\\.m2ts}', (c) =>
  c.body(readMedia(c.req.param('segment')), 200, { 'Content-Type': 'video/mp2t' }),
)

/** Simulates the pages of YouTube and Vimeo that the app embeds to play a video. */
export const outsideVideos = service()

outsideVideos.get('/:site{youtube|vimeo}/:kind/:id', (c) => {
  const { site, id } = c.req.param()
  if (!/^[\w-]+$/.test(id)) refuse(404, 'VIDEO_NOT_FOUND')
  return c.html(
    `<!doctype html><title>${site}</title><body style="background: #eee"><p>Here ${site} would play ${id}.</p>`,
  )
})
