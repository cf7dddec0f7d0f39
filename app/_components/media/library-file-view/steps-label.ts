import type { LibraryItem } from '@/_core/data/records/library-item'
import { translate } from '@/_core/i18n/translate'
import { stepTitle } from '../../course/cavora-step-list-item/step-title'

/**
 * Returns the title of the course step that shares a file, or the number of steps if there are several.
 * Returns undefined if there is none.
 */
export function getStepsLabel(item: LibraryItem): string | undefined {
  const steps = item.steps ?? []
  const [first] = steps
  if (!first) return
  return steps.length === 1
    ? `${translate('SHARED_WITH')} ${stepTitle(first)}`
    : translate('SHARED_WITH_MULTIPLE_STEPS', { fileStepsLength: steps.length })
}
