// @vitest-environment jsdom
import { createApp } from 'vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import DebouncedField from './debounced-field.unplaced.piece.vue'

it('a field that waits for a pause in the typing updates its model on Enter, without submitting the form', () => {
  const onWritten = vi.fn()
  const app = createApp(DebouncedField, { label: 'Score', onWritten })
  const field: HTMLInputElement = app.mount(document.createElement('form')).$el
  onTestFinished(() => app.unmount())

  field.value = '7'
  field.dispatchEvent(new Event('input'))
  const enter = new KeyboardEvent('keydown', { key: 'Enter', cancelable: true })
  field.dispatchEvent(enter)

  expect(onWritten).toHaveBeenCalledExactlyOnceWith('7')
  expect(enter.defaultPrevented).toBe(true)
})
