// @vitest-environment jsdom
import { createApp, h } from 'vue'
import { afterEach, expect, it } from 'vitest'
import { usePlatform } from '../../../../platform/for-unit-tests'
import { fileRecord } from '../../../../platform/records/files'
import type { FileRecord } from '../../data/records/file-record'
import { shownBanners } from '../../ui/feedback-notifications/feedback-notifications.testing'
import { testLayers } from '../../ui/layers.testing'
import { loadFilesView } from './files-view.modal'
import FilesView from './files-view.vue'

const platform = usePlatform()
testLayers()

await loadFilesView()

let app: ReturnType<typeof createApp>
afterEach(() => app.unmount())

/** Renders a `FilesView` around a button that shows the name of the file once it has loaded. */
function show(inputs: InstanceType<typeof FilesView>['$props']) {
  app = createApp(() =>
    h(FilesView, inputs, {
      default: ({ file, view }: { file?: FileRecord; view(): void }) =>
        h('button', { id: 'tile', onClick: view }, file?.filename ?? '?'),
    }),
  )
  app.mount(document.body.appendChild(document.createElement('div')))
}
const textOf = (selector: string) => document.querySelector(selector)?.textContent
const tap = (selector: string) => document.querySelector<HTMLElement>(selector)!.click()

it('opens the file viewer when the user taps a file, and closes it again', async () => {
  show({ fileId: 12 })
  await expect.poll(() => textOf('#tile')).toBe('picture-12')
  tap('#tile')
  await expect.poll(() => textOf('h1')).toBe('picture-12')
  tap('[aria-label="Close"]')
  await expect.poll(() => textOf('h1')).toBeUndefined()
})

it.each([
  ['and opens the file', 503, 1, 'picture-12', []],
  ['and shows an error if that fails too', 503, 2, undefined, ['FEEDBACK_UNKNOWN_ERROR']],
  ['and says so if it is missing', 404, 2, undefined, ['FEEDBACK_LIBRARY_FILE_NOT_FOUND']],
] as const)(
  'repeats a failed request for the record of a file when the user taps the file, %s',
  async (_, status, times, title, banners) => {
    const read = 'GET /files/v1/12'
    platform.answer(read, { status, times })
    show({ fileId: 12 })
    await expect.poll(() => platform.answers[0]!.times).toBe(times - 1)
    expect(textOf('#tile')).toBe('?')
    tap('#tile')
    await expect.poll(() => [textOf('h1'), shownBanners()]).toEqual([title, banners])
    expect(platform.requestsTo(read)).toHaveLength(2)
  },
)

it('moves to the previous and next file in the viewer, and stops at both ends of the list', async () => {
  const items = ['a.pdf', 'b.pdf', 'c.pdf'].map((name, id) => fileRecord(id, name, 1500))
  show({ file: items[1], items })
  tap('#tile')
  const isHidden = (name: string) =>
    document.querySelector(`[aria-label="${name}"]`)?.classList.contains('is-over')
  const state = () => [textOf('h1'), isHidden('Previous'), isHidden('Next')]
  await expect.poll(state).toEqual(['b', false, false])
  tap('[aria-label="Next"]')
  await expect.poll(state).toEqual(['c', false, true])
  tap('[aria-label="Previous"]')
  tap('[aria-label="Previous"]')
  await expect.poll(state).toEqual(['a', true, false])
})
