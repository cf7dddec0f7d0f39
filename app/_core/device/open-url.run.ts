import { APP } from '../config/app'
import { withoutCredentials } from '../kernel/credentials'
import { deviceStorage } from '../kernel/storage'

declare global {
  interface Window {
    /**
     * Called with the URL when a link opens the app. `index.html` defines an early version, which keeps the
     * URL until this file is loaded.
     */
    handleOpenURL?: { (address: string): void; address?: string }
  }
}

/** Stores the URL with which the app was last opened from outside. */
export const storeOpenUrl = (address: string) =>
  deviceStorage.setItem(APP.authentication.externalLoad, withoutCredentials(address))

export function runOpenUrl() {
  const early = window.handleOpenURL?.address
  if (early) storeOpenUrl(early)
  window.handleOpenURL = storeOpenUrl
}
