import { I18n } from '../i18n/i18n'
import { scope } from '../kernel/scope'
import { SettingsSubscriptions } from '../notifications/settings-subscriptions'
import { Profile } from '../profile/profile'
import { currentSession } from '../session/session-lifetime'
import { errorLines } from '../ui/error-lines'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { alertFailure } from './alert-failure'

/**
 * Stores a member's language and switches, and builds the screen anew in that language; without a tag,
 * in the one that their profile has. It tells the user what came of it, and never rejects.
 */
export async function saveProfileAndUpdateSubscriptions(language?: string) {
  const session = currentSession()
  const told = new Set<string>()
  /** Off line both saves fail for one reason. */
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
  // Switches that cannot be read are no reason to trouble somebody who chose a language.
  if (language && !(await list().catch(() => undefined))) return
  await update().catch((failure) => {
    // Puts the switches back, also those of a screen that was built anew meanwhile.
    list().catch(() => undefined)
    throw failure
  })
}
