/** The views of an exam, in their order. A page that holds an exam can arrange them itself. */
export const examParts = [
  'mex-tabs',
  'mex-nav',
  'mex-question',
  'mex-resume',
  'mex-end',
  'mex-error',
  'mex-foot',
] as const

export type ExamPart = (typeof examParts)[number]

/** What stands within these views, or in a dialog. A page can place them too. */
export const innerParts = [
  'mex-tabs-nav',
  'mex-tabs-content',
  'mex-foot-nav',
  'mex-review',
  'mex-feedback',
] as const

export type InnerPart = (typeof innerParts)[number]
