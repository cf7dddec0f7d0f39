import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import type { OneSignalPlugin } from 'onesignal-cordova-plugin'
import { ENVIRONMENT } from '../config/environment'
import { answerOf } from '../http/answer-of'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'
import { hasShell } from './shell'

const storageKey = 'push-id'

interface PushOptions {
  /** The hub's app at the push service; without one there are no push messages. */
  appId?: string
  /** While the app is in front. The phone shows the message as well. */
  onNotificationReceived(message: { title?: string; body?: string }): void
  /** Hears what the message carries for the app, once the user has tapped it. */
  onNotificationOpened(data: object): void
}

/** Push messages of the phone; in a browser nothing happens. */
export const AppPushNotifications = service('AppPushNotifications', () => {
  let plugIn: OneSignalPlugin | undefined
  let userId: Promise<string> | undefined

  return {
    /**
     * After each sign-in; the handlers of the first time stay. Ends once the push service knows the
     * phone, however long a new one waits for that.
     */
    async init({ appId, onNotificationReceived, onNotificationOpened }: PushOptions) {
      if (!hasShell() || !appId) return
      const isFirst = !plugIn
      plugIn ??= await loadPlugIn()
      plugIn.initialize(appId)
      if (isFirst) {
        const { Notifications } = plugIn
        Notifications.addEventListener('foregroundWillDisplay', (event) =>
          onNotificationReceived(event.getNotification()),
        )
        Notifications.addEventListener('click', ({ notification: { additionalData } }) => {
          if (additionalData) onNotificationOpened(additionalData)
        })
        void Notifications.requestPermission()
      }
      await (userId ??= readUserId(plugIn))
      deviceStorage.setItem(storageKey, await userId)
    },

    /** The phone at the push service; nothing where there is none, or while it does not answer. */
    async getIds() {
      // Until the plug-in has started, the id of the last time.
      const known = userId ? await answerOf(userId) : deviceStorage.getItem(storageKey)
      return known ? { userId: known } : undefined
    },

    setSubscription(isWanted: boolean) {
      if (isWanted) plugIn?.User.pushSubscription.optIn()
      else plugIn?.User.pushSubscription.optOut()
    },

    /** Lets a hub that knows an address find its owner's phone; the address itself stays here. */
    syncHashedEmail(email = '') {
      if (!email.includes('@')) return
      const hash = bytesToHex(sha256(utf8ToBytes(email.trim().toLowerCase())))
      plugIn?.User.addTag('hashedEmail', hash)
    },
  }
})

async function loadPlugIn() {
  // It puts itself on the page.
  await import('onesignal-cordova-plugin')
  const plugIn = window.plugins!.OneSignal!
  if (ENVIRONMENT.oneSignal.debug) {
    plugIn.Debug.setLogLevel(4)
    plugIn.Debug.setAlertLevel(4)
  }
  return plugIn
}

/** A new phone gets its id from the service first. */
async function readUserId({ User: { pushSubscription } }: OneSignalPlugin) {
  const id = await pushSubscription.getIdAsync()
  if (id) return id
  return new Promise<string>((resolve) =>
    pushSubscription.addEventListener('change', ({ current }) => current.id && resolve(current.id)),
  )
}
