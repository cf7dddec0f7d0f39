import { I18n } from '../i18n/i18n'
import { scope } from '../kernel/scope'
import { SettingsSubscriptions } from '../notifications/settings-subscriptions'
import { Profile } from '../profile/profile'
import { currentSession } from '../session/session-lifetime'
import { errorLines } from '../ui/error-lines'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { alertFailure } from './alert-failure'

/**
 * Saves a member's language and notification switches, and reloads the screen in that language. Without a
 * tag, it is the language of their profile. Shows the result to the user, and never rejects.
 */
export async function saveProfileAndUpdateSubscriptions(language?: string) {
  const session = currentSession()
  const told = new Set<string>()
  /** When the phone is offline, both requests fail for the same reason, which is shown once. */
  function tell(failure: unknown) {
    const reason = errorLines(failure)
    if (!told.has(reason)) alertFailure(failure, session)
    told.add(reason)
  }
  await Promise.all([saveProfile(language).catch(tell), updateSubscriptions(language).catch(tell)])
  if (told.size === 0) FeedbackNotifications().success('FEEDBACK_PREFERENCES_SUCCESS')
}

async function saveProfile(language?: string) {
  const saved = await Profile().saveChanges(language ? { defaultLanguage: language } : {})
  I18n().updateLanguage(saved.defaultLanguage || language || scope.language, true)
}

async function updateSubscriptions(language?: string) {
  const { list, update } = SettingsSubscriptions()
  // A user who has only chosen a language need not know that the switches could not be loaded.
  if (language && !(await list().catch(() => undefined))) return
  await update().catch((failure) => {
    // Load the switches again, so that they show the stored state, also on a screen that was reloaded.
    list().catch(() => undefined)
    throw failure
  })
}
