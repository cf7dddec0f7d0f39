// @vitest-environment jsdom
import { afterEach, expect, it, vi } from 'vitest'
import { chooseFile } from '../device/choose-file'
import { listen } from '../kernel/events'
import { resetServices } from '../kernel/service'
import { currentScreen, registerScreen, router } from '../navigation/router'
import { shownBanners } from '../ui/feedback-notifications/feedback-notifications.testing'
import { AppUpload } from './app-upload'
import { Files } from './files'
import { MediaService } from './media-service'
import { runPendingResult } from './pending-result.run'

const shell = vi.hoisted(() => ({ restore: (_result: object) => {} }))
vi.mock('../device/choose-file')
vi.mock('@capacitor/app', () => ({
  App: { addListener: async (_: string, hear: () => void) => (shell.restore = hear) },
}))
afterEach(resetServices)

it.each([
  ['no message if the user cancels', undefined, []],
  [
    'a message if the camera returns an empty file',
    new File([], 'photo.jpg'),
    ['FILE_NOT_ALLOWED'],
  ],
])('if the camera gives no picture, returns undefined and shows %s', async (_, file, banners) => {
  vi.mocked(chooseFile).mockResolvedValue(file)
  expect(await MediaService().getPictureCamera()).toBeUndefined()
  expect(shownBanners()).toEqual(banners)
})

it.each([
  [{ type: 'image', extension: '.gif' }, '.jpg'],
  [{ type: 'video', extension: '.mp4' }, '.mp4'],
])(
  'uploads a captured picture or video under the name that the caller has chosen: %o',
  async (capture, extension) => {
    const upload = vi.fn()
    AppUpload.replace({ upload })
    await MediaService().upload({ model: new File(['a'], 'taken.mov'), name: 'Wound', ...capture })
    const url = expect.stringMatching(/path=Cavora$/)
    expect(upload.mock.calls[0]![0]).toMatchObject({ name: 'Wound', extension, url })
  },
)

it('returns the MIME types of file extensions that are written with or without a dot', () => {
  const known = Files().getExtensions(['pdf', '.mp3', 'PNG', 'heic'])
  expect(Object.keys(known)).toEqual(['.pdf', '.mp3'])
})

it('after a restart of the app, returns a captured file once to the screen that requested it', async () => {
  for (const name of ['app', 'app.home']) registerScreen({ name })
  registerScreen({ name: 'app.picture', url: '/picture?kind&access_token' })
  vi.stubGlobal('fetch', async () => ({ blob: async () => new Blob(['a clip']) }))
  await runPendingResult()
  const heard = vi.fn()
  listen('resume-pending-result', ({ name }) => heard(name))
  await router.stateService.go('app.picture', { kind: 'cover', access_token: 'secret' })
  expect(localStorage.getItem('last-params')).not.toContain('secret')

  shell.restore({ data: { files: [{ localURL: 'file:///clip.mp4' }] } })
  await router.stateService.go('app.home')
  await expect.poll(() => heard.mock.calls).toEqual([['clip.mp4']])
  expect(currentScreen.value).toMatchObject({ name: 'app.picture', params: { kind: 'cover' } })

  await router.stateService.go('app.home')
  expect(router.globals.transition).toBeNull()
})
