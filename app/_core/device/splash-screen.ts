import { hasShell } from './shell'

/** Takes away the picture that the phone shows while the app starts; later calls do nothing. */
export async function hideSplashScreen() {
  if (!hasShell()) return
  const { SplashScreen } = await import('@capacitor/splash-screen')
  await SplashScreen.hide()
}
