// @vitest-environment jsdom
import { afterEach, expect, it, vi } from 'vitest'
import { http } from '@/_core/http/client'
import { resetServices } from '@/_core/kernel/service'
import { ModalService } from '@/_core/ui/modal-service'
import { Filepicker } from '../filepicker'
import type { Editor, EditorButton } from './editor'

/**
 * The quote and the tag in the name would break out of an attribute if the HTML were joined from
 * plain strings.
 */
const video = {
  id: 55,
  name: 'a"><script>',
  url: 'https://files.example.org/55/view',
  type: 'VIDEO',
}
/**
 * This name is also the key of a provider, which makes the file count as a linked one, identified
 * by its URL instead of an `id`.
 */
const link = { name: 'vimeo', url: 'https://videos.example.org/7' }

/** Creates a fake editor with an empty text, and a file picker that always returns these files. */
function start(...files: object[]) {
  // Only the dialog is faked. The real file picker runs and gets these files as the user's choice.
  const open = vi.fn(async (_options: object) => files as never)
  ModalService.replace({ open })
  const text = document.createElement('div')
  const offered: EditorButton[] = []
  const editor: Editor = {
    // Parses the HTML as a browser would, so that the tests can query the resulting elements.
    insertHtml: (html) => text.insertAdjacentHTML('beforeend', html),
    // Flattens the groups, so that `press` finds a button by its icon alone. Select an element
    // before pressing, or there are no buttons to find.
    showPopover: (_element, _width, groups) => void offered.push(...groups.flat()),
    finishEdit: vi.fn(),
  }
  return {
    open,
    text,
    editor,
    // Returns the result of `run`, so that a test can await a button that works asynchronously.
    press: (icon: string) => offered.find((one) => one.icon === icon)!.run(),
  }
}
afterEach(resetServices)

it.each([
  [video, '[insert-id="55"] > .ta-insert-video.orvane > img[src$="/55/view?format=thumbnail"]'],
  [link, `[insert-id="${link.url}"][insert-full-url=false] > .ta-insert-file.vimeo > img[src=""]`],
])('inserts the chosen file $name into the text of an editor', async (file, inserted) => {
  const { text, editor } = start(file)
  // The lower-case name checks that the case of an action does not matter.
  expect(await Filepicker().editorAction('video', [editor, () => {}])).toBe(true)
  expect(text.querySelector(`filepicker-insert${inserted}`)).not.toBeNull()
  expect(text.querySelector('script')).toBeNull()
})

it('aligns, changes and removes a video with the buttons of an editor', async () => {
  const { text, editor, press } = start(video)
  const put = vi.spyOn(http, 'put').mockResolvedValue({} as never)
  // Changing the still ends by restoring the scroll position, which jsdom does not implement.
  vi.stubGlobal('scrollTo', vi.fn())
  await Filepicker().editorAction('VIDEO', [editor, () => {}])
  const still = text.querySelector('img')!
  await Filepicker().editorAction('SELECT_ELEMENT_VIDEO', [new Event('click'), still, editor])

  press('fa-align-right')
  expect(still.className).toBe('content-align-right')
  // Await this button: it pauses for 500 ms to reload the still and for 100 ms before scrolling.
  await press('fa-image')
  // The picker returns the same file again as the new still, so 55 is both the video in the URL
  // and the picture in the body.
  expect(put).toHaveBeenCalledWith(expect.stringMatching(/files\/v1\/55\/thumbnail$/), { id: 55 })
  press('fa-trash')
  expect(text.querySelector('img')).toBeNull()
  // One call each for aligning, changing the still and removing. Inserting the video makes none.
  expect(editor.finishEdit).toHaveBeenCalledTimes(3)
})

it('opens the file picker with the language that `setOptions` has set, and with the dialog options that are passed to `open`', async () => {
  const { open } = start()
  expect(Filepicker().setOptions('UNKNOWN', {})).toBe(false)
  Filepicker().setOptions('DEFAULT', { language: 'nl' })
  await Filepicker().open({ modalOptions: { closeByEscape: false } })
  expect(open.mock.calls[0]![0]).toMatchObject({ data: { language: 'nl' }, closeByEscape: false })
})
