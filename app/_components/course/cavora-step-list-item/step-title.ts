import type { StepSummary } from '@/_core/data/records/course-step'
import { translate } from '@/_core/i18n/translate'

/** One without a title still needs something to tap. */
export const stepTitle = ({ content }: StepSummary) => content?.title || translate('STEP')
