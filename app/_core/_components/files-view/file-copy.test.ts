// @vitest-environment jsdom
import { afterEach, expect, it, vi } from 'vitest'
import type { FileRecord } from '../../data/records/file-record'
import { DeviceLibrary } from '../../files/device-library'
import { resetServices } from '../../kernel/service'
import { useFileCopy } from './file-copy'

afterEach(resetServices)

it.each<[string, string, Omit<FileRecord, 'id'>]>([
  ['Read me.txt', 'Read me', { filename: 'readme', extension: '.txt' }],
  ['Read me.txt', 'Read me', { filename: 'readme.txt' }],
  ['readme.txt', '', { filename: 'readme.txt', extension: null }],
  ['readme', '', { filename: 'readme', url: null }],
  ['File', '', {}],
])('saves a file as %j, given the title %j and the record %o', async (name, title, fields) => {
  const download = vi.fn<ReturnType<typeof DeviceLibrary>['download']>()
  DeviceLibrary.replace({ find: async () => undefined, download })
  await useFileCopy({ id: 12, ...fields }, title).download()

  const [{ filename, extension }, address] = download.mock.calls[0]!
  expect(filename + extension).toBe(name)
  expect(new URL(address).pathname).toBe('/files/v1/12/view')
})
