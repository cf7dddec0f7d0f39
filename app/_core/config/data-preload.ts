import { tenant } from '@tenant'

/** The one tenant that a build serves: a hub, or one course of it. */
export interface DataPreload {
  hubsSlug: string
  country: string
  language: string
  theme: Record<ThemeColor, string>
  /**
   * The hub. Its id is part of the `appId` with which phones subscribe to push notifications, unless the
   * build is for a single course.
   */
  hub: { id: number }
  COURSE_APP?: boolean
  courseSlug?: string
  /**
   * The course, if the build is for a single one. Its id is then part of the `appId` with which phones
   * subscribe to push notifications.
   */
  course?: { id: number }
}

export type ThemeColor =
  | 'COLOR_PRIMARY'
  | 'COLOR_PRIMARY_INVERSE'
  | 'COLOR_PRIMARY_LINK'
  | 'COLOR_PRIMARY_LINK_INVERSE'
  | 'COLOR_PRIMARY_DARK'
  | 'COLOR_PRIMARY_LIGHT'
  | 'COLOR_SECONDARY'
  | 'COLOR_SECONDARY_INVERSE'
  | 'COLOR_SECONDARY_LIGHT'
  | 'COLOR_BACKGROUND'
  | 'COLOR_BACKGROUND_DARK'
  | 'COLOR_HEADLINE'
  | 'COLOR_HEADLINE_INVERSE'
  | 'COLOR_HEADLINE_INTRO'
  | 'COLOR_TITLE'
  | 'COLOR_PARAGRAPH'
  | 'COLOR_PARAGRAPH_INVERSE'

export const DATA_PRELOAD: Readonly<DataPreload> = tenant
