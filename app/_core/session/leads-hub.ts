import type { SharedScope } from '../kernel/scope'

type Roles = Pick<SharedScope, 'isAdministrator' | 'isEvaluator'>

/** Who runs the hub or evaluates in it can look at all that its learners do, and is none of them. */
export const leadsHub = ({ isAdministrator, isEvaluator }: Roles) =>
  Boolean(isAdministrator || isEvaluator)
