import { inDays } from './days.ts'

/** A certificate that a learner has earned. */
export interface CertificateRecord {
  identifier: string
  issuedAt: string
  fileId?: number
  personId: number
  courseSlug: string
  stepId: number
}

export const certificates: CertificateRecord[] = [
  {
    identifier: 'RA-2041-DEMENTIA',
    issuedAt: inDays(-40),
    personId: 45,
    courseSlug: 'living-with-dementia',
    stepId: 1506,
  },
]
