import type { LibraryItem } from '@/_core/data/records/library-item'
import { translate } from '@/_core/i18n/translate'

/** Which steps of the course share a file; nothing when none does. */
export function sharedWith({ steps = [] }: LibraryItem): string | undefined {
  const [first] = steps
  if (!first) return
  return steps.length === 1
    ? `${translate('SHARED_WITH')} ${first.content.title}`
    : translate('SHARED_WITH_MULTIPLE_STEPS', { fileStepsLength: steps.length })
}
