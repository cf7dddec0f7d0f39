import { hasShell, phonePlatform } from './shell'

/**
 * Shows the bar above the keyboard that leads from field to field, and shrinks the page with the keyboard.
 */
export async function runKeyboard() {
  if (!hasShell()) return
  const { Keyboard, KeyboardResize } = await import('@capacitor/keyboard')
  // Ignore errors when the bar above the keyboard and the resize mode are set, because only iOS supports
  // these settings.
  await Keyboard.setAccessoryBarVisible({ isVisible: true }).catch(() => undefined)
  await Keyboard.setResizeMode({ mode: KeyboardResize.Native }).catch(() => undefined)
  if (phonePlatform() !== 'iOS') return

  // Show the bar above the keyboard for each `<select>`, because its picker is closed with this bar.
  const setBar =
    (isVisible: boolean) =>
    ({ target }: Event) => {
      if (target instanceof HTMLSelectElement)
        Keyboard.setAccessoryBarVisible({ isVisible }).catch(() => undefined)
    }
  document.addEventListener('touchstart', setBar(true), { passive: true })
  document.addEventListener('focusout', setBar(false))
}
