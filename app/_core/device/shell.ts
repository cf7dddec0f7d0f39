import { Capacitor } from '@capacitor/core'

/** Whether the app runs in the phone shell, with its plug-ins, and not in a plain browser. */
export const hasShell = () => Capacitor.isNativePlatform()

/** The phone's platform as the services spell it; a browser counts as the first. */
export const phonePlatform = () => (Capacitor.getPlatform() === 'ios' ? 'iOS' : 'Android')
