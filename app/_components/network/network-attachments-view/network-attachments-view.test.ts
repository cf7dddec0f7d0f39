// @vitest-environment jsdom
import { type EffectScope, effectScope, toRef } from 'vue'
import { afterEach, expect, it, vi } from 'vitest'
import { ENVIRONMENT } from '@/_core/config/environment'
import type { NetworkAttachment } from '@/_core/data/records/network-entry'
import type { NetworkEntry } from '@/_core/data/social/types'
import { DeviceLibrary } from '@/_core/files/device-library'
import { announce } from '@/_core/kernel/events'
import { resetServices } from '@/_core/kernel/service'
import { pretendToken } from '@/_core/session/session.testing'
import { NetworkMediaPlayerController } from '../network-media-player/network-media-player.controller'
import { NetworkAttachmentsViewModalController } from './network-attachments-view.modal.controller'

const entry = { token: 'ours' } as NetworkEntry
const close = vi.fn()
let life: EffectScope

afterEach(() => {
  life.stop()
  resetServices()
})

function open(...files: NetworkAttachment['file'][]) {
  const items = files.map((file) => ({ file }))
  life = effectScope()
  return life.run(() => {
    const viewer = NetworkAttachmentsViewModalController({ item: items[0]!, items, entry }, close)
    return { viewer, player: NetworkMediaPlayerController(toRef(viewer, 'item'), () => items) }
  })!
}

it('keeps a separate download for each document while the user looks at other files', async () => {
  let finish!: (path: string) => void
  const openCopy = vi.fn(async () => undefined)
  DeviceLibrary.replace({
    find: async ({ id }) => (id === 2 ? 'library/second' : undefined),
    download(_file, _address, onPercent) {
      onPercent!(40)
      return new Promise((resolve) => (finish = resolve))
    },
    open: openCopy,
  })
  const document = { type: 'OTHER', mimeType: 'application/pdf' } as const
  const { viewer, player } = open(
    { id: 1, ...document },
    { id: 2, ...document },
    { id: 3, type: 'AUDIO' },
  )
  const download = viewer.download()
  expect(viewer).toMatchObject({ downloadLabel: 'DOWNLOADING', downloadProgress: 40 })

  player.prev()
  expect([player.file.id, viewer.downloadLabel]).toEqual([3, undefined])
  finish('library/first')
  await download
  for (const path of ['library/first', 'library/second']) {
    player.next()
    expect(viewer.downloadLabel).toBe('OPEN')
    await viewer.download()
    expect(openCopy).toHaveBeenLastCalledWith(path, 'application/pdf')
  }
})

it.each(['network:entries:destroy', 'network:entries:repost:open'] as const)(
  'closes the viewer on the event %s, but only if the event is about the entry that has the files',
  (event) => {
    close.mockClear()
    open({ id: 1, type: 'IMAGE' })
    announce(event, { instancesId: 501, instancesThreadsToken: 'another' })
    expect(close).not.toHaveBeenCalled()
    announce(event, { instancesId: 501, instancesThreadsToken: 'ours' })
    expect(close).toHaveBeenCalledWith(event)
  },
)

const stored = `${ENVIRONMENT.api.filesV1}/5/view`

it.each<[Omit<NetworkAttachment['file'], 'id'>, string]>([
  [{ type: 'IMAGE', mediaUrl: `${stored}?width=9` }, `${stored}?width=9&access_token=secret`],
  [{ type: 'IMAGE', mediaUrl: 'https://x.org/5/view' }, 'https://x.org/5/view'],
  [
    { type: 'VIDEO', status: 'ENCODING' },
    `${stored}?format=thumbnail&quality=75&width=640&access_token=secret`,
  ],
])('shows the file %j as a picture in the viewer', (fields, picture) => {
  pretendToken('secret')
  expect(open({ id: 5, ...fields }).player).toMatchObject({ picture, isVideo: false })
})
