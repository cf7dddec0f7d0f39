import type { OneSignalPlugin } from 'onesignal-cordova-plugin'
import { ENVIRONMENT } from '../config/environment'
import { optionalResponse } from '../http/optional-response'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'
import { hashOf } from '../utilities/hash'
import { hasShell, phonePlatform } from './shell'

/** The storage key for the phone's id at the push service. */
const idKey = 'push-id'
/** The storage key for the id of the hub's app at the push service. */
const appKey = 'push-app'
/** The storage key for whether the user has answered if the app may show notifications. */
const askedKey = 'push-asked'

interface PushOptions {
  /** The id of the hub's app at the push service. Without it there are no push messages. */
  appId?: string
  /**
   * Called for each push message that arrives while the app is in the foreground. The phone shows the message
   * as well.
   */
  onNotificationReceived(message: { title?: string; body?: string }): void
  /** Called with the data of a push message when the user has tapped it. */
  onNotificationOpened(data: object): void
}

/** The push messages of the phone. Does nothing in a browser. */
export const AppPushNotifications = service('AppPushNotifications', () => {
  let plugIn: OneSignalPlugin | undefined
  let userId: Promise<string> | undefined
  /** Whether the current user wants push messages on this phone. */
  let isWanted = false

  async function start(appId: string) {
    deviceStorage.setItem(appKey, appId)
    plugIn ??= await loadPlugIn()
    plugIn.initialize(appId)
    return plugIn
  }

  /** Turns on push messages if the user wants them and allows notifications. */
  async function subscribeIfAllowed() {
    const isAllowed = await plugIn?.Notifications.getPermissionAsync()
    if (isAllowed && isWanted) plugIn?.User.pushSubscription.optIn()
  }

  return {
    /**
     * Connects the phone to the push service. Called after each sign-in, but only the handlers of the first
     * call are used. Resolves once the push service has given the phone an id, which can take a while on a
     * new phone.
     */
    async init({ appId, onNotificationReceived, onNotificationOpened }: PushOptions) {
      if (!hasShell() || !appId) return
      const { Notifications, User } = await start(appId)
      if (!userId) {
        Notifications.addEventListener('foregroundWillDisplay', (event) =>
          onNotificationReceived(event.getNotification()),
        )
        Notifications.addEventListener('click', ({ notification: { additionalData } }) => {
          if (additionalData) onNotificationOpened(additionalData)
        })
        Notifications.addEventListener('permissionChange', subscribeIfAllowed)
        // Ask only once on Android, which would ask again at the next start after a refusal. An iPhone never does.
        // Don't check the storage there: a backup copies it to a new iPhone, but not the permission.
        if (phonePlatform() === 'iOS' || !deviceStorage.getItem(askedKey)) {
          void Notifications.requestPermission().then(() => deviceStorage.setItem(askedKey, 'true'))
        }
      }
      await (userId ??= readUserId(User))
      deviceStorage.setItem(idKey, await userId)
    },

    /** Returns the phone's id at the push service, or undefined if it has none or gets no response. */
    async getIds() {
      // Until the plug-in of the push service has started, use the id that was stored the last time.
      const known = userId ? await optionalResponse(userId) : deviceStorage.getItem(idKey)
      return known ? { userId: known } : undefined
    },

    /**
     * Turns push messages on or off. If the user does not allow notifications, push messages are turned on as
     * soon as they do. With `canAsk`, the phone asks for this permission, or offers to open its settings if
     * the user has refused before.
     */
    setSubscription(value: boolean, { canAsk = false } = {}) {
      isWanted = value
      if (!value) plugIn?.User.pushSubscription.optOut()
      else if (canAsk) plugIn?.User.pushSubscription.optIn()
      else void subscribeIfAllowed()
    },

    /**
     * Turns off push messages after a sign-out, because the next user of the phone must not get them. Starts
     * the plug-in if the user has signed out before `init`, for example offline.
     */
    async forgetUser() {
      isWanted = false
      const appId = deviceStorage.getItem(appKey)
      if (!appId) return
      const { User } = await start(appId)
      User.pushSubscription.optOut()
      User.removeTag('hashedEmail')
    },

    /** Lets a hub that knows an e-mail address find its owner's phone, without sending the address itself. */
    syncHashedEmail(email = '') {
      if (!email.includes('@')) return
      plugIn?.User.addTag('hashedEmail', hashOf(email.trim().toLowerCase()))
    },
  }
})

async function loadPlugIn() {
  // Read the plug-in from `window`, to which it adds itself when it is imported.
  await import('onesignal-cordova-plugin')
  const plugIn = window.plugins!.OneSignal!
  if (ENVIRONMENT.oneSignal.debug) {
    plugIn.Debug.setLogLevel(4)
    plugIn.Debug.setAlertLevel(4)
  }
  return plugIn
}

/** Returns the phone's id. A new phone has to wait until the push service assigns one. */
async function readUserId({ pushSubscription }: OneSignalPlugin['User']) {
  const id = await pushSubscription.getIdAsync()
  if (id) return id
  return new Promise<string>((resolve) =>
    pushSubscription.addEventListener('change', ({ current }) => current.id && resolve(current.id)),
  )
}
