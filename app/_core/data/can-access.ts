import type { RolePermission } from './records/course-administration'

/**
 * Adds `canAccess` to the records and lists of a model whose records say which role has access. Use it with
 * `.with(withCanAccess)`.
 */
export const withCanAccess = {
  instance: {
    canAccess(this: RolePermission) {
      return this.hasAccess
    },
  },
  list: {
    /** Returns the first permission that gives access to one of the roles. */
    canAccess(this: RolePermission[], roles: string | number | string[]) {
      const wanted = Array.isArray(roles) ? roles : [String(roles)]
      return this.find(({ role, hasAccess }) => hasAccess && role && wanted.includes(role))
    },
  },
}
