import { Capacitor } from '@capacitor/core'

/** Whether the app runs in the native shell, with its plug-ins, and not in a plain browser. */
export const hasShell = () => Capacitor.isNativePlatform()

/** Returns the phone's platform in the spelling of the services. A browser counts as Android. */
export const phonePlatform = () => (Capacitor.getPlatform() === 'ios' ? 'iOS' : 'Android')
