/** The views of an exam in their usual order. A page of the hub can also place them one by one. */
export const examViews = [
  'mex-tabs',
  'mex-nav',
  'mex-question',
  'mex-resume',
  'mex-end',
  'mex-error',
  'mex-foot',
] as const

export type ExamView = (typeof examViews)[number]

/**
 * The smaller parts of which the exam's views and dialogs consist. A page of the hub can place them one by
 * one, too.
 */
export const innerParts = [
  'mex-tabs-nav',
  'mex-tabs-content',
  'mex-foot-nav',
  'mex-review',
  'mex-feedback',
] as const

export type InnerPart = (typeof innerParts)[number]
