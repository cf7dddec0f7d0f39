/** What a learner got for a course. The file follows a moment after the issue. */
export interface StepCertificate {
  identifier: string
  issuedAt: string
  fileId?: number
}

/** What everybody may know who has the identifier. Pictures are file ids. */
export interface IssuedCertificate {
  identifier: string
  issuedAt: string
  icon?: number
  logo?: number
  primaryColor: string
  primaryColorInverse: string
  step: { content: { title: string } }
  profile: { profile: { name: string } }
  course: { slug: string; content: { title: string; name: string } }
  hub: { slug: string; legalName: string }
}
