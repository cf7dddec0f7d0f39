import type { NetworkPermission } from '../data/records/social-network'
import { type Id, isSameId } from '../kernel/ids'
import type { Maybe } from '../kernel/optional'

/**
 * A rule that decides whether a member may read or write a feed of a network. Without the id of a custom
 * feed, it applies to the network's global feed.
 */
type Rule = (permission: NetworkPermission | undefined, customFeedId?: Maybe<Id>) => boolean

/**
 * Whether the user may read a feed. A member with a role can read only one custom feed, which is that of the
 * role.
 */
export const mayRead: Rule = (permission, customFeedId) => {
  const role = permission?.role
  if (!role) return true
  return customFeedId ? isSameId(role.externalId, customFeedId) : role.readPolicy !== 'NONE'
}

export const mayWrite: Rule = (permission, customFeedId) => {
  if (!permission) return false
  const { role, readOnly } = permission
  if (customFeedId) return isSameId(role?.externalId, customFeedId)
  return role ? role.writePolicy === 'PUBLIC_FEED' : !readOnly
}

/** Whether the user may write in at least one feed of the network, global or custom. */
export const mayWriteSomewhere: Rule = (permission) => {
  if (!permission) return false
  return permission.role ? permission.role.writePolicy !== 'NONE' : !permission.readOnly
}

// The home feed uses `isOpenToRead` and `isOpenToWrite` instead of the rules above. They identify a custom
// feed by the id of its role, not by its `externalId`, and treat a missing permission like one without a
// role.

export const isOpenToRead: Rule = (permission, roleId) => {
  const role = permission?.role
  if (!role) return true
  return roleId ? isSameId(role.id, roleId) : role.readPolicy !== 'NONE'
}

export const isOpenToWrite: Rule = (permission, roleId) => {
  const role = permission?.role
  if (roleId) return isSameId(role?.id, roleId)
  return role?.writePolicy ? role.writePolicy === 'PUBLIC_FEED' : !permission?.readOnly
}
