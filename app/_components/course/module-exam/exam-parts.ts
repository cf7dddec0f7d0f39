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
