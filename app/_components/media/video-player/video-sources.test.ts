import { expect, it, vi } from 'vitest'
import { storedVideo } from './video-sources'

vi.mock('@/_core/config/environment', () => ({
  ENVIRONMENT: {
    api: {
      filesV1: 'https://api.example.com/files/v1',
      filesV2: 'https://api.example.com/files/v2',
      hostname: 'example.com',
    },
    cdn: { images: 'https://img.example.com' },
  },
}))
vi.mock('@/_core/session/authentication', () => ({
  Authentication: () => ({ getToken: () => 'secret' }),
}))

it.each([
  [undefined, 'https://api.example.com/files/v2'],
  ['https://img.example.com/7/view?width=390', 'https://img.example.com/files/v2'],
  ['https://img.example.com.evil.org/7/view', 'https://api.example.com/files/v2'],
  ['https://cdn.evil.org/7/view', 'https://api.example.com/files/v2'],
  ['not an address', 'https://api.example.com/files/v2'],
])(
  'loads a video from the host of its poster only if that host is ours: with the poster %s, loads it from %s',
  (poster, base) => {
    const view = `${base}/55/view?format=mp4`
    expect(storedVideo(55, poster)).toEqual([
      {
        src: `${view}&quality=720&access_token=secret`,
        type: 'video/mp4',
        label: '720p',
        res: 720,
      },
      {
        src: `${view}&quality=480&access_token=secret`,
        type: 'video/mp4',
        label: '480p',
        res: 480,
      },
    ])
  },
)
