import { watch } from 'vue'
import { landingState } from '../config/app'
import { answerOf } from '../http/answer-of'
import { pause } from '../kernel/pause'
import { scope } from '../kernel/scope'
import { service } from '../kernel/service'
import type { StateRejection } from '../navigation/state-rejection'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'

const inviteOnly =
  '<strong>This application is invite only</strong><br><br>' +
  'You have not been invited with the email you are trying to use.<br><br>' +
  'Please use the email address you were invited with or contact the administration for invitations.'

/** In milliseconds: one notice and one way out for everything that is refused in this time. */
const burst = 500

/** Whoever comes before the hub has told all of itself waits for that, but not for long. */
const untilKnown = () =>
  answerOf(new Promise((resolve) => watch(() => scope.isApproved, resolve, { once: true })))

/** Guards the hubs that admit invited members only. */
export const PermissionGate = service('PermissionGate', () => {
  let refusal: Promise<never> | undefined

  async function refuse(): Promise<never> {
    if (scope.isLogged) FeedbackNotifications().warning(inviteOnly)
    await pause(burst)
    refusal = undefined
    throw { redirectTo: landingState() }
  }

  return {
    /** An entry guard of screens; sends those away whom the hub has not approved. */
    async isApproved(): Promise<true> {
      if (scope.isApproved === undefined) await untilKnown()
      // The user may try again.
      if (scope.isApproved === undefined) throw { error: 'HUB_NOT_KNOWN' } satisfies StateRejection
      return scope.isApproved || (refusal ??= refuse())
    },
  }
})
