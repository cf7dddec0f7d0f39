import { DATA_PRELOAD } from '../config/data-preload'
import { HubsCoursesMobileSettings, HubsMobileSettings } from '../data/cavora-v2'
import { AppPushNotifications } from '../device/app-push-notifications'
import { phonePlatform } from '../device/shell'
import { untilTold } from '../http/until-told'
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
  const { init, setSubscription, syncHashedEmail } = AppPushNotifications()
  // Whoever has the phone next reads no messages of this user.
  session.onEnd(() => setSubscription(false))
  const { oneSignalId } = await readMobileSettings()
  await init({
    appId: oneSignalId ?? undefined,
    onNotificationReceived: ({ title = '', body = '' }) =>
      FeedbackNotifications().success(`<b>${escapeMarkup(title)}</b><br>${escapeMarkup(body)}`),
    onNotificationOpened: openNotification,
  })
  // The next user may be registered by now.
  if (session.isOver) return
  setSubscription(true)
  void untilTold(() => Profile().get(), session).then(
    (user) => session.isOver || syncHashedEmail(user?.contactEmailPrincipal?.value ?? ''),
  )

  const subscriptions = SettingsSubscriptions()
  const { list, options } = await subscriptions.list(true)
  if (session.isOver) return
  setSubscription(options.mobile.enabled)
  if (list.some(({ token }) => !token)) await subscriptions.update()
}
