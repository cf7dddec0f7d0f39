import { DATA_PRELOAD } from '../config/data-preload'
import { HubsCoursesMobileSettings, HubsMobileSettings } from '../data/cavora-v2'
import { AppPushNotifications } from '../device/app-push-notifications'
import { phonePlatform } from '../device/shell'
import type { Lifetime } from '../kernel/lifetime'
import { Profile } from '../profile/profile'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { escapeMarkup } from '../ui/translate-markup'
import { openNotification } from './open-notification'
import { SettingsSubscriptions } from './settings-subscriptions'

const { hubsSlug, COURSE_APP, courseSlug } = DATA_PRELOAD

/** With what this build registers at the push service. */
const readMobileSettings = () =>
  COURSE_APP
    ? HubsCoursesMobileSettings.get({
        hubsSlug,
        hubsCoursesSlug: courseSlug,
        hubsCoursesMobileSettingsPlatform: phonePlatform(),
      })
    : HubsMobileSettings.get({ hubsSlug, hubsMobileSettingsPlatform: phonePlatform() })

/** Lets the user who has signed in hear of news on this device. */
export async function registerDevice(session: Lifetime) {
  const { contactEmailPrincipal } = await Profile().get()
  const { oneSignalId } = await readMobileSettings()
  const { init, setSubscription, syncHashedEmail } = AppPushNotifications()
  await init({
    appId: oneSignalId ?? undefined,
    onNotificationReceived: ({ title = '', body = '' }) =>
      FeedbackNotifications().success(`<b>${escapeMarkup(title)}</b><br>${escapeMarkup(body)}`),
    onNotificationOpened: openNotification,
  })
  if (session.isOver) return
  setSubscription(true)
  // Whoever has the phone next reads no messages of this user.
  session.onEnd(() => setSubscription(false))
  syncHashedEmail(contactEmailPrincipal?.value ?? '')

  const { list, options } = await SettingsSubscriptions().list(true)
  if (session.isOver) return
  setSubscription(options.mobile.enabled)
  if (list.some(({ token }) => !token)) await SettingsSubscriptions().update()
}
