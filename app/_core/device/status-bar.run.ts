import { Capacitor } from '@capacitor/core'
import { listen } from '../kernel/events'

declare module '../kernel/events' {
  /** The events that hide and show the status bar of the phone. They only have an effect on Android. */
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
