import type { RawParams, Transition } from '@uirouter/core'
import { landingState } from '@/_core/config/app'
import { HubsLibraries } from '@/_core/data/cavora-v2'
import type { LibraryItem } from '@/_core/data/records/library-item'
import { ignoreMissing } from '@/_core/http/classify-failure'
import { scope } from '@/_core/kernel/scope'
import type { StateRejection } from '@/_core/navigation/state-rejection'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

export function isLibraryDisabled() {
  if (scope.hub?.settings?.disableLibrary !== true) return
  FeedbackNotifications().warning('FEEDBACK_LIBRARY_DISABLED')
  throw { redirectTo: landingState() } satisfies StateRejection
}

/** Loads the file in the URL, and redirects to the folder that contains it. */
export async function ResolveFile(change: Transition): Promise<LibraryItem | false> {
  const params = change.params()
  if (!params.filesId) return false
  const goTo = (changes: RawParams): StateRejection => ({
    redirectTo: 'app.library.list',
    params: { ...params, ...changes },
    options: { location: 'replace', reload: true },
  })

  const { hubsSlug, filesId: hubsLibrariesId } = params
  const file = await HubsLibraries.get({ hubsSlug, hubsLibrariesId }).catch(ignoreMissing)
  if (!file) {
    FeedbackNotifications().error('FEEDBACK_LIBRARY_FILE_NOT_FOUND')
    throw goTo({ filesId: null })
  }
  const path = file.path || file.folder?.path || undefined
  if (path !== (params.path || undefined)) throw goTo({ path })
  return file
}
