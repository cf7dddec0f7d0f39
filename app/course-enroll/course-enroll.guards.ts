import type { Transition } from '@uirouter/core'
import { landingState } from '@/_core/config/app'
import { OC_CO_Legal } from '@/_core/data/cavora-v1'
import { scope } from '@/_core/kernel/scope'
import type { StateRejection } from '@/_core/navigation/state-rejection'
import { needsNoEnrolment } from '@/_core/tenant/course-rules'

const courseOf = (change: Transition) =>
  scope.courses?.find(({ slug }) => slug === change.params().courseSlug)

/** Returns the legal pages that the course has switched off, or false if it needs no agreement at all. */
export async function ResolveLegalDocuments(change: Transition): Promise<string[] | false> {
  const [legal] = await OC_CO_Legal.findAll({ courseId: courseOf(change)!.id })
  // A course without legal settings uses all legal pages.
  if (!legal?.legalSettings) return []
  const pages = Object.entries(legal.legalSettings)
  const disabledPages = pages.filter(([, isInForce]) => isInForce === false).map(([name]) => name)
  return disabledPages.length < pages.length && disabledPages
}

export function ResolvePreEnroll(change: Transition) {
  if (!needsNoEnrolment(courseOf(change), scope)) return
  throw { redirectTo: landingState() } satisfies StateRejection
}
