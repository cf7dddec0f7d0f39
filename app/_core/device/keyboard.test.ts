// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { runKeyboard } from './keyboard.run'

const bar = vi.hoisted(() => ({ isVisible: false }))

vi.mock('./shell', () => ({ hasShell: () => true, phonePlatform: () => 'iOS' }))
vi.mock('@capacitor/keyboard', () => ({
  KeyboardResize: {},
  Keyboard: {
    setResizeMode: async () => undefined,
    setAccessoryBarVisible: async (wish: typeof bar) => Object.assign(bar, wish),
  },
}))

it('hides the bar above the iOS keyboard when a select element loses the focus, and shows it when one is touched', async () => {
  document.body.innerHTML = '<input><select></select>'
  await runKeyboard()
  const isVisibleAfter = (event: string, tag: string) => {
    document.querySelector(tag)!.dispatchEvent(new Event(event, { bubbles: true }))
    return bar.isVisible
  }

  expect(isVisibleAfter('focusout', 'input')).toBe(true)
  expect(isVisibleAfter('focusout', 'select')).toBe(false)
  expect(isVisibleAfter('touchstart', 'select')).toBe(true)
})
