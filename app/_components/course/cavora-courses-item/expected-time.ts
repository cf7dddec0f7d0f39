import { translate } from '@/_core/i18n/translate'
import type { Course } from '@/_core/tenant/course'

/** How long the work takes: "90 minutes". A number without its unit says nothing. */
export function expectedTime({ content }: Course) {
  const { expectedTimeToComplete: time, expectedTimeToCompleteTimeUnit: unit } = content ?? {}
  return time && unit ? `${time} ${translate(unit)}` : undefined
}
