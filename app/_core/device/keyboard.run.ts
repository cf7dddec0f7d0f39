import { hasShell } from './shell'

/** Keeps the bar above the keyboard that leads from field to field, and lets the page shrink with it. */
export async function runKeyboard() {
  if (!hasShell()) return
  const { Keyboard, KeyboardResize } = await import('@capacitor/keyboard')
  // Only iOS offers these; elsewhere both are so already.
  await Keyboard.setAccessoryBarVisible({ isVisible: true }).catch(() => undefined)
  await Keyboard.setResizeMode({ mode: KeyboardResize.Native }).catch(() => undefined)
}
