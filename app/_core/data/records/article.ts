import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { FileRecord } from './file-record'
import type { HubTag } from './hub-tag'
import type { PageMarkup } from './page-markup'

/** Content of the hub: a news article, an event or a page. Dates are ISO 8601. */
export type Article = {
  id: Id
  slug: string
} & Optional<{
  type: 'NEWS' | 'EVENTS' | 'PAGE'
  /**
   * The status of the article. Readers don't see an article that is a "DRAFT". Events that are over have the
   * status "EXPIRED".
   */
  status: string
  publishedAt: string
  content: Optional<{
    title: string
    content: PageMarkup
    excerpt: string
    description: string
    images: FileRecord[]
    /** The file id of the image that the article's card shows in lists. */
    image: number
    publishedAt: string
    startsAt: string
    endsAt: string
    address: string
  }>
  tags: HubTag[]

  /** For pages only: the menus that link to the page, and who can see it there. */
  menu: 'TOP_MENU' | 'BOTTOM_MENU' | 'BOTH' | 'NONE'
  visibility: 'LOGGED_IN' | 'NOT_LOGGED_IN' | 'BOTH'
}>

export type HubEvent = Article &
  Optional<{
    /**
     * Whether people attend the event in person ("EVENT"), as a live webinar ("WEBINAR") or in either way
     * ("BOTH").
     */
    eventType: 'EVENT' | 'WEBINAR' | 'BOTH'
    startsAt: string
    endsAt: string
    address: string
    location: { latitude: number; longitude: number }
    /** The token of the event's webinar. */
    internalWebinarId: string
    /** The slug of the event's short invitation URL. */
    shorternUrl: string
  }>

/** A person to invite to an event: somebody whom the hub knows, or only an email address. */
export type Invitee = {
  joinUrl: string
} & Optional<{
  id: Id
  email: string
  firstname: string
  lastname: string
}>
