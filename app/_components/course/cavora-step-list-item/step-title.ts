import type { StepSummary } from '@/_core/data/records/course-step'
import { translate } from '@/_core/i18n/translate'

/** Returns the title of a step, or "Step" if it has none, so that its link is not empty. */
export const stepTitle = ({ content }: StepSummary) => content?.title || translate('STEP')
