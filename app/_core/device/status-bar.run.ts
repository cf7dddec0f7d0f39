import { Capacitor } from '@capacitor/core'

/** Android may lay its bar over the app. */
export async function runStatusBar() {
  if (Capacitor.getPlatform() !== 'android') return
  const { StatusBar } = await import('@capacitor/status-bar')
  await StatusBar.setOverlaysWebView({ overlay: false })
  await StatusBar.show()
}
