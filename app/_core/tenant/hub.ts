import type { Id } from '../kernel/ids'
import type { Optional } from '../kernel/optional'
import type { Settings } from './settings'

/** The texts that editors write about a hub, and about each of its courses. */
export interface TenantTexts {
  name: string
  title: string
  subtitle: string
  description: string
  support: string
  footerContent: string
}

/** The permissions of a role that the app checks. */
export type HubPermission =
  | 'CHAT'
  | 'COURSE_CONTENT'
  | 'COURSE_PARTICIPANT'
  | 'HUB_CONTENT'
  | 'HUB_PARTICIPANT'
  | 'WORKPLACE_PARTICIPANTS'

/** A hub as the hub service sends it. Pictures are file ids. */
export type Hub = {
  id: number
  slug: string
  /** The settings of the hub. Absent or empty until the app has loaded them: see `areHubSettingsKnown`. */
  settings?: Settings
} & Optional<{
  country: string
  legalName: string
  content: Optional<TenantTexts>
  faviconImage: number
  defaultImage: number
  mobileBigSizeImage: number
  scoreSystemType: 'OPEN_VALUE' | 'ZERO_TO_FIVE' | 'ZERO_TO_TEN'

  /** The user's roles and permissions in the hub. */
  approved: boolean
  administrator: boolean
  evaluator: boolean
  role: { id: Id } & Optional<{ name: string }>
  permissions: HubPermission[]
}>
