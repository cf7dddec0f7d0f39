import type { SharedScope } from '../kernel/scope'

type Roles = Pick<SharedScope, 'isAdministrator' | 'isEvaluator'>

/**
 * Whether the user is an administrator or evaluator of the hub. These users can see all course content, but
 * don't take the courses as learners.
 */
export const leadsHub = ({ isAdministrator, isEvaluator }: Roles) =>
  Boolean(isAdministrator || isEvaluator)
