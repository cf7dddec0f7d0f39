import { hasShell, phonePlatform } from './shell'

/**
 * Shows the bar above the keyboard that leads from field to field, and shrinks the page with the keyboard.
 */
export async function runKeyboard() {
  if (!hasShell()) return
  const { Keyboard, KeyboardResize } = await import('@capacitor/keyboard')
  // Only iOS has these settings. Elsewhere both calls fail, and the keyboard behaves like this anyway.
  await Keyboard.setAccessoryBarVisible({ isVisible: true }).catch(() => undefined)
  await Keyboard.setResizeMode({ mode: KeyboardResize.Native }).catch(() => undefined)
  if (phonePlatform() !== 'iOS') return

  // The picker of a `<select>` is closed with this bar, so it must return for the next `<select>`.
  const setBar =
    (isVisible: boolean) =>
    ({ target }: Event) => {
      if (target instanceof HTMLSelectElement)
        Keyboard.setAccessoryBarVisible({ isVisible }).catch(() => undefined)
    }
  document.addEventListener('touchstart', setBar(true), { passive: true })
  document.addEventListener('focusout', setBar(false))
}
