import type { RolePermission } from './records/course-administration'

/** What the models of permissions can do: `.with(withCanAccess)`. */
export const withCanAccess = {
  instance: {
    canAccess(this: RolePermission) {
      return this.hasAccess
    },
  },
  list: {
    /** The first permission that lets one of the roles in. */
    canAccess(this: RolePermission[], roles: string | number | string[]) {
      const wanted = Array.isArray(roles) ? roles : [String(roles)]
      return this.find(({ role, hasAccess }) => hasAccess && role && wanted.includes(role))
    },
  },
}
