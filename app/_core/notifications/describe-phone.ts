import shell from '@capacitor/core/package.json'
import { AppPushNotifications } from '../device/app-push-notifications'
import { phonePlatform } from '../device/shell'

/** Returns this phone's data for the notification service, or undefined if it gets no push messages. */
export async function describePhone() {
  const ids = await AppPushNotifications().getIds()
  if (!ids) return undefined
  const { Device } = await import('@capacitor/device')
  const [{ identifier }, { model, manufacturer, osVersion, isVirtual }] = await Promise.all([
    Device.getId(),
    Device.getInfo(),
  ])
  return {
    uuid: ids.userId,
    oneSignalId: null,
    deviceUuid: identifier,
    platform: phonePlatform(),
    model,
    manufacturer,
    version: osVersion,
    available: true,
    isVirtual,
    shellVersion: shell.version,
    // Send "unknown" as the phone's serial number: the notification service requires one, but phones no
    // longer reveal theirs.
    serial: 'unknown',
  }
}
