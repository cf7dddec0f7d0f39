import { hasShell } from './shell'

/** Hides the picture that the phone shows while the app starts. Later calls do nothing. */
export async function hideSplashScreen() {
  if (!hasShell()) return
  const { SplashScreen } = await import('@capacitor/splash-screen')
  await SplashScreen.hide()
}
