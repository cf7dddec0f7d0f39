import { hasShell, phonePlatform } from './shell'

/** Keeps the bar above the keyboard that leads from field to field, and lets the page shrink with it. */
export async function runKeyboard() {
  if (!hasShell()) return
  const { Keyboard, KeyboardResize } = await import('@capacitor/keyboard')
  // Only iOS offers these; elsewhere both are so already.
  await Keyboard.setAccessoryBarVisible({ isVisible: true }).catch(() => undefined)
  await Keyboard.setResizeMode({ mode: KeyboardResize.Native }).catch(() => undefined)
  if (phonePlatform() !== 'iOS') return

  // The wheel of a list of choices is closed by that bar, so a finger on the list brings it back.
  const setBar =
    (isVisible: boolean) =>
    ({ target }: Event) => {
      if (target instanceof HTMLSelectElement)
        Keyboard.setAccessoryBarVisible({ isVisible }).catch(() => undefined)
    }
  document.addEventListener('touchstart', setBar(true), { passive: true })
  document.addEventListener('focusout', setBar(false))
}
