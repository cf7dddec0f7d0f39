import type { Transition } from '@uirouter/core'
import { OC_IN_RE_Language } from '@/_core/data/cavora-v1'
import { scope } from '@/_core/kernel/scope'
import type { StateRejection } from '@/_core/navigation/state-rejection'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** Those that the hub offers. */
export const ResolveLanguages = () =>
  OC_IN_RE_Language.findAll({
    instanceRegionId: 'public',
    instanceId: scope.hub!.id,
    country: scope.hub!.country ?? scope.country,
  })

/** A phone has no place for a cover. */
export async function ResolveImageType(change: Transition) {
  // The start does without them.
  const { SETTINGS_CONSTANTS } = await import('@/_core/config/settings-constants')
  if (change.params().imageType !== SETTINGS_CONSTANTS.imageTypeCover) return
  FeedbackNotifications().warning('CORE.STATE.NOT_AVAILABLE')
  throw {
    redirectTo: 'app.settings.home',
    options: { location: 'replace' },
  } satisfies StateRejection
}
