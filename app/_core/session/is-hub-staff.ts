import type { SharedScope } from '../kernel/scope'

type Roles = Pick<SharedScope, 'isAdministrator' | 'isEvaluator'>

/**
 * Whether the user is an administrator or evaluator of the hub. They can see everything that learners do, but
 * are not learners themselves.
 */
export const isHubStaff = ({ isAdministrator, isEvaluator }: Roles) =>
  Boolean(isAdministrator || isEvaluator)
