import { Capacitor } from '@capacitor/core'
import { listen } from '../kernel/events'

declare module '../kernel/events' {
  /** Announced to hide or show the status bar of the phone. Only has an effect on Android. */
  interface AppEvents {
    'status-bar:hide': void
    'status-bar:show': void
  }
}

/** Keeps Android from drawing its status bar over the app. */
export async function runStatusBar() {
  if (Capacitor.getPlatform() !== 'android') return
  const { StatusBar } = await import('@capacitor/status-bar')
  listen('status-bar:hide', () => StatusBar.hide())
  listen('status-bar:show', () => StatusBar.show())
  await StatusBar.setOverlaysWebView({ overlay: false })
  await StatusBar.show()
}
