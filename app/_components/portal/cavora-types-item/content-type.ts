import { APP_CONTENT_CONSTANT } from '@/_core/config/app-content-constant'

/** A content type: one of the app's own, or one that a page of the hub has defined. */
export interface ContentType {
  slug: string
  id?: number
  /**
   * The translation key of the type's name. `action` is the translation key of a call to action, such as
   * "Access Now".
   */
  name?: string
  action?: string
  class?: string
}

export const allContentTypes: ContentType[] = Object.values(APP_CONTENT_CONSTANT.types)
