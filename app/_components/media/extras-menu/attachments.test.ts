/*
 * Tests attaching and removing files against a fake file service whose upload stays pending until
 * the test settles it. Starting an upload fills the shared `upload` and `signal`, so a test must
 * attach a file before it uses them. Fake timers let the tests step past the delays that clear the
 * progress and the highlight.
 */
import { reactive } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { FileObject } from '@/_core/files/file-object'
import { Files } from '@/_core/files/files'
import { resetServices } from '@/_core/kernel/service'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { attachFiles, type AttachmentUpload, isUploading, removeFile } from './attachments'

const record = { id: 55, filename: '1700000000000-report', extension: '.pdf', type: 'OTHER' }
const banners = { error: vi.fn(), warning: vi.fn() }

/** Ends the file upload that is running in the test, with or without success. */
let upload: { resolve(records: unknown[]): void; reject(failure: unknown): void }
let signal: AbortSignal | undefined

beforeEach(() => {
  vi.useFakeTimers()
  FeedbackNotifications.replace(banners)
  Files.replace({
    open: async () => [{ name: '1700000000000-report', extension: '.pdf' } as FileObject],
    upload: (file, onUpdate) => {
      signal = file.timeout?.signal
      // Reports progress before the promise is returned, so an attached item already stands at 40
      // instead of 0.
      onUpdate?.(40)
      return new Promise((resolve, reject) => (upload = { resolve: resolve as never, reject }))
    },
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
  resetServices()
})

it('turns an uploaded attachment into its file record, without the fields of the upload', async () => {
  const files = reactive<AttachmentUpload[]>([{ fileId: 7, isUploaded: true }])
  const [attached] = await attachFiles('DOCUMENT', files)
  // The returned item must be the reactive one from the list, not the plain object that was added,
  // or later changes to it would not update the screen.
  expect(files[0]).toBe(attached)
  expect(attached).toMatchObject({ progress: 40, hasHighlight: true })
  expect(isUploading(files)).toBe(true)

  upload.resolve([record])
  // Runs the promise callbacks first, which start the timer of 2000 ms that removes `progress`.
  // The highlight ends earlier, after 1500 ms.
  await vi.advanceTimersByTimeAsync(2000)
  // The new file stays on top, and its `fileId` is the `id` of the record.
  expect(files).toEqual([
    { ...record, fileId: 55, isUploaded: true },
    { fileId: 7, isUploaded: true },
  ])
  expect(isUploading(files)).toBe(false)
})

it.each([
  ['fails, and shows an error', { status: 500 }, ['FEEDBACK_REQUEST_ERROR']],
  ['fails while the device is offline, but shows no further error', { status: 0 }, []],
])(
  'removes a file from the list of attachments when its upload %s',
  async (_, failure, expected) => {
    const files = reactive<AttachmentUpload[]>([])
    await attachFiles('DOCUMENT', files)
    upload.reject(failure)
    // Advancing by 0 ms only lets the promise callbacks run, so that the rejection is handled
    // before the checks.
    await vi.advanceTimersByTimeAsync(0)
    expect(files).toEqual([])
    expect(banners.error.mock.calls.flat()).toEqual(expected)
  },
)

it('aborts the upload of an attached file when the user removes the file', async () => {
  const files = reactive<AttachmentUpload[]>([])
  const [attached] = await attachFiles('DOCUMENT', files)
  removeFile(files, attached!)
  expect(signal?.aborted).toBe(true)
  // The aborted upload now rejects too. The failure handler must return early for it, or the user
  // would see an error for a file they removed themselves.
  upload.reject(signal?.reason)
  await vi.advanceTimersByTimeAsync(0)
  expect(files).toEqual([])
  expect(banners.error).not.toHaveBeenCalled()
})

it('attaches no file whose type is not allowed, and shows a warning', async () => {
  // Here status 0 comes from choosing a file and means a refused type. From a failed upload, the
  // same status means that the device is offline.
  Files.replace({ open: () => Promise.reject({ status: 0 }) })
  expect(await attachFiles('DOCUMENT', [])).toEqual([])
  expect(banners.warning).toHaveBeenCalledWith('FILE_NOT_ALLOWED')
})
