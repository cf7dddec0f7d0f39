import { expect, it, vi } from 'vitest'
import { recordAddress, withToken } from './file-address'

vi.mock('../config/environment', () => ({
  ENVIRONMENT: {
    api: { filesV1: 'https://platform.com/files/v1', filesV2: 'https://platform.com/files/v2' },
    cdn: { images: 'https://img.platform.com' },
  },
}))
vi.mock('../session/authentication', () => ({ Authentication: () => ({ getToken: () => 'mine' }) }))

it.each([
  [
    'https://platform.com/files/v2/5/view',
    'https://platform.com/files/v2/5/view?access_token=mine',
  ],
  ['https://img.platform.com/5/view/', 'https://img.platform.com/5/view/?access_token=mine'],
  ['http://IMG.platform.com/5/view', 'https://img.platform.com/5/view?access_token=mine'],
  [
    '//img.platform.com/5/view?access_token=old&width=9#t=5',
    'https://img.platform.com/5/view?width=9&access_token=mine#t=5',
  ],
])('adds the session token to the URL of a stored file: %s', (address, expected) => {
  expect(withToken(address)).toBe(expected)
})

it.each([
  'https://evilplatform.com/files/v1/5/view',
  'https://evil.platform.com/files/v1/5/view',
  'https://platform.com.evil.org/files/v1/5/view',
  'https://platform.com@evil.org/files/v1/5/view',
  'https://evil.org\\@platform.com/files/v1/5/view',
  'https://evil.org/https://platform.com/files/v1/5/view',
  'https://platform.com:8443/files/v1/5/view',
  'other-app://platform.com/files/v1/5/view',
  'https://platform.com/5/view',
  'https://platform.com/hubs/leave?/files/v1/5/view',
  'https://platform.com/files/v1/../../hubs/5/view',
  'https://platform.com/files/v1/5/view/..%2f..%2fleave',
  '/files/v1/5/view',
])('does not add the session token to %s', (address) => expect(withToken(address)).toBe(address))

it.each([
  ['https://img.platform.com/5/view?v=2', 'https://img.platform.com/5/view?v=2&width=9'],
  ['/files/v1/5/view', 'https://platform.com/files/v1/5/view?width=9'],
  [undefined, 'https://platform.com/files/v1/5/view?width=9'],
])('returns the full URL of a file whose record contains the URL %s', (url, address) => {
  expect(recordAddress({ id: 5, url }, { width: 9 })).toBe(`${address}&access_token=mine`)
})
