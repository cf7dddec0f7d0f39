// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { ENVIRONMENT } from '@/_core/config/environment'
import { readStill } from './read-still'

const { api, cdn } = ENVIRONMENT

it.each([
  [`${cdn.images}/55/view?format=thumbnail`, 55, '&width=1024'],
  [`${cdn.images}/55/view?width=300`, 55, ''],
  [`${api.filesV1}/55/view`, 55, '?width=1024'],
  ['https://old.example.org/files/v2/55/view', 55, '?width=1024'],
  ['https://example.org/55/view', undefined, ''],
  [`${cdn.images}/logo/view`, undefined, ''],
  ['', undefined, ''],
])(
  'reads the id of a video from the URL of its still, or returns undefined if that has none: for "%s" returns %s',
  (url, videoId, width) => {
    expect(readStill(url)).toEqual(videoId && { videoId, poster: url + width })
  },
)
