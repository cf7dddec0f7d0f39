// @vitest-environment jsdom
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { Filepicker } from './filepicker'
import { FilepickerModalController } from './filepicker.modal.controller'

const files = [{ id: 7 }]

it.each([
  ['{"type":"filepickerUrl","files":[{"id":7}]}', [[files]]],
  [{ type: 'filepickerCloseModal', files }, [[files]]],
  ['{"type":"filepickerCloseModal"}', [[[]]]],
  [{ type: 'resized', files }, []],
  ['null', []],
  [undefined, []],
])(
  'closes the file picker only if its own web page sends a message to close it: %j',
  (data, expected) => {
    const closeThisDialog = vi.fn()
    const dialog = effectScope()
    dialog.run(() => FilepickerModalController({}, closeThisDialog))
    window.dispatchEvent(new MessageEvent('message', { data, origin: Filepicker().origin }))
    dialog.stop()
    expect(closeThisDialog.mock.calls).toEqual(expected)
  },
)
