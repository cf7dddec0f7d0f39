import { translate } from '@/_core/i18n/translate'
import type { Course } from '@/_core/tenant/course'

/**
 * Returns the time needed for a course, such as "90 minutes". Returns undefined if the number or its unit is
 * missing.
 */
export function expectedTime({ content }: Course) {
  const { expectedTimeToComplete: time, expectedTimeToCompleteTimeUnit: unit } = content ?? {}
  return time && unit ? `${time} ${translate(unit)}` : undefined
}
