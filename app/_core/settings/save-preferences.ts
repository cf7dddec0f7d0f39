import { reportUnexpected } from '../http/report-unexpected'
import { I18n } from '../i18n/i18n'
import { scope } from '../kernel/scope'
import { SettingsSubscriptions } from '../notifications/settings-subscriptions'
import { Profile } from '../profile/profile'
import { currentSession } from '../session/session-lifetime'
import { errorLines } from '../ui/error-lines'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { alertFailure } from './alert-failure'

/**
 * Saves a member's language and notification switches, and reloads the screen in that language. `language` is
 * a tag, by default the language of their profile. Shows the result to the user, and never rejects.
 */
export async function saveProfileAndUpdateSubscriptions(language?: string) {
  const session = currentSession()
  const shownReasons = new Set<string>()
  /**
   * Shows why a request has failed. Both requests can fail for the same reason, for example offline, which is
   * shown only once.
   */
  function showFailure(failure: unknown) {
    const reason = errorLines(failure)
    if (!shownReasons.has(reason)) alertFailure(failure, session)
    shownReasons.add(reason)
  }
  await Promise.all([
    saveProfile(language).catch(showFailure),
    updateSubscriptions(language).catch(showFailure),
  ])
  if (shownReasons.size === 0) FeedbackNotifications().success('FEEDBACK_PREFERENCES_SUCCESS')
}

async function saveProfile(language?: string) {
  const saved = await Profile().saveChanges(language ? { defaultLanguage: language } : {})
  I18n().updateLanguage(saved.defaultLanguage || language || scope.language, true)
}

async function updateSubscriptions(language?: string) {
  const { list, update } = SettingsSubscriptions()
  // Don't report switches that cannot be loaded to a user who has only chosen a language.
  if (language && !(await list().catch(reportUnexpected))) return
  await update().catch((failure) => {
    // Load the notification switches again after a failure, so that they show the stored state, also on a
    // screen that was reloaded.
    list().catch(reportUnexpected)
    throw failure
  })
}
