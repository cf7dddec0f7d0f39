import type { StepUnlockRule } from '@/_core/data/records/exam'

/** A rule that says when it applies; any other one tells a learner nothing. */
export type StatedRule = StepUnlockRule & { type: string; operator: string; expectedValue: number }

export const isStated = (rule: StepUnlockRule): rule is StatedRule =>
  Boolean(rule.type && rule.operator) && typeof rule.expectedValue === 'number'
