import type { LibraryItem } from '@/_core/data/records/library-item'
import { translate } from '@/_core/i18n/translate'
import { stepTitle } from '../../course/cavora-step-list-item/step-title'

/** Names the step that shares a file, or the number of steps. Returns undefined if there is none. */
export function getStepsLabel(item: LibraryItem): string | undefined {
  const steps = item.steps ?? []
  const [first] = steps
  if (!first) return
  return steps.length === 1
    ? `${translate('SHARED_WITH')} ${stepTitle(first)}`
    : translate('SHARED_WITH_MULTIPLE_STEPS', { fileStepsLength: steps.length })
}
