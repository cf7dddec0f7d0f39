// @vitest-environment jsdom
import { effectScope } from 'vue'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { attachFiles } from '@/_components/media/extras-menu/attachments'
import type { FileObject } from '@/_core/files/file-object'
import { Files } from '@/_core/files/files'
import { resetServices } from '@/_core/kernel/service'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { gate } from '../../../../platform/requests'
import { libraryOf } from './library'
import { useLibraryUploads } from './library-uploads'

const warning = vi.fn()
/**
 * Finishes the latest upload. A test calls it with the stored records when it wants the upload to
 * arrive.
 */
let arrive: (records: unknown[]) => void

beforeEach(() => {
  // Drafts outlive a restart in local storage, so those of the previous test must go.
  localStorage.clear()
  startApp()
})

/**
 * Also simulates a restart in the middle of a test: services in memory are reset, while local
 * storage keeps its drafts.
 */
function startApp() {
  resetServices()
  FeedbackNotifications.replace({ warning, success() {}, error() {} })
  Files.replace({
    open: async () => [{ name: 'report', extension: '.pdf' } as FileObject],
    upload: () => new Promise((resolve) => (arrive = resolve as typeof arrive)),
  })
}

/** Simulates the screen on which a user uploads files to the root folder. `leave` closes the screen. */
const visit = (library = libraryOf({ hubsSlug: 'demo' })) => {
  // Stopping this scope stands for closing the screen, as unmounting a component would.
  const screen = effectScope()
  const uploads = screen.run(() => useLibraryUploads(library, '', () => undefined))!
  return { ...uploads, leave: () => screen.stop() }
}

it('continues an upload after its screen has closed, and warns about one that was cut off when the app ended', async () => {
  const first = visit()
  await attachFiles('DOCUMENT', first.uploads.value)
  first.leave()
  // The second screen gets the same draft, whose upload still has its AbortController and so does
  // not count as interrupted.
  const second = visit()
  arrive([{ id: 55 }])
  await expect.poll(() => second.uploads.value).toMatchObject([{ fileId: 55, isUploaded: true }])
  expect(warning).not.toHaveBeenCalled()

  // This upload is never finished. After the restart its draft has no AbortController, so it is
  // removed with a warning, while the finished file 55 stays.
  await attachFiles('DOCUMENT', second.uploads.value)
  second.leave()
  startApp()
  expect(visit().uploads.value).toMatchObject([{ fileId: 55 }])
  expect(warning).toHaveBeenCalledWith('LIBRARY.UPLOADS.STOPPED')
})

it('if the user opens a folder again while its new files are being saved, waits for the result', async () => {
  const save = vi.fn()
  // Replaces just `save`. The path of the files stays the same, and that path links the draft and
  // the running save across visits.
  const library = { ...libraryOf({ hubsSlug: 'demo' }), save }
  const first = visit(library)
  await attachFiles('DOCUMENT', first.uploads.value)
  // `canSubmit` needs both texts as well as a finished upload.
  first.uploads.value[0]!.content = { title: 'Night shift', description: 'Who to wake' }
  arrive([{ id: 55 }])
  await expect.poll(() => first.canSubmit.value).toBe(true)

  // The failed save comes first, because it keeps the file in the draft for the second round. The
  // successful save then empties the draft.
  for (const [isSaved, left] of [
    [false, 1],
    [true, 0],
  ] as const) {
    const { until, release } = gate()
    save.mockImplementation(() => until.then(() => isSaved || Promise.reject(new Error('Lost'))))
    const last = visit(library)
    void last.save()
    last.leave()
    // The save is registered before `save` first waits, so this visit finds it although the screen
    // that started it has closed.
    const next = visit(library)
    expect([next.uploads.value.length, next.canSubmit.value]).toEqual([1, false])
    release()
    expect(await next.earlier).toBe(isSaved)
    // After success the list is empty, and `canSubmit` is true because no file fails its check.
    expect([next.uploads.value.length, next.canSubmit.value]).toEqual([left, true])
  }
})

it.each([
  [
    'loads that record first, and saves the file in the folder',
    [{ id: 501 }],
    [{ fileId: 55, folder: { id: 501 } }],
  ],
  ['does not save the file if there is no such folder', [], undefined],
])(
  'when the user saves a file in a folder whose record has not loaded, %s',
  async (_, found, saved) => {
    const save = vi.fn(async () => [])
    const readFolder = async () => found[0] as never
    const library = { ...libraryOf({ hubsSlug: 'demo' }), readFolder, save }
    const screen = effectScope()
    onTestFinished(() => screen.stop())
    // The last argument returns the folder's record, or undefined if the record has failed to load, as in
    // this test.
    const uploads = screen.run(() => useLibraryUploads(library, 'protocols', () => undefined))!
    await attachFiles('DOCUMENT', uploads.uploads.value)
    arrive([{ id: 55 }])
    await expect.poll(() => uploads.uploads.value[0]?.isUploaded).toBe(true)
    // The first call marks the uploads as saving before it waits for anything, so the second
    // returns false at once and nothing is saved twice.
    const hurried = [uploads.save(), uploads.save()]
    expect(await Promise.all(hurried)).toEqual([saved !== undefined, false])
    // From the outside in, the brackets are the list of calls, the arguments of one call, and the
    // files in its first argument.
    const calls = saved ? [[[expect.objectContaining(saved[0])], 'protocols']] : []
    expect(save.mock.calls).toEqual(calls)
  },
)
