import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { FileRecord } from './file-record'
import type { HubTag } from './hub-tag'
import type { PageMarkup } from './page-markup'

/** What the hub has written: news, an event, a page. Dates are ISO 8601. */
export type Article = {
  id: Id
  slug: string
} & Optional<{
  type: 'NEWS' | 'EVENTS' | 'PAGE'
  /** "DRAFT" is not for readers; an event that is over is "EXPIRED". */
  status: string
  publishedAt: string
  content: Optional<{
    title: string
    content: PageMarkup
    excerpt: string
    description: string
    images: FileRecord[]
    /** What a card shows: a file id. */
    image: number
    publishedAt: string
    startsAt: string
    endsAt: string
    address: string
  }>
  tags: HubTag[]

  /** Of a page: where it is offered, and to whom. */
  menu: 'TOP_MENU' | 'BOTTOM_MENU' | 'BOTH' | 'NONE'
  visibility: 'LOGGED_IN' | 'NOT_LOGGED_IN' | 'BOTH'
}>

export type HubEvent = Article &
  Optional<{
    /** "WEBINAR" and "BOTH" come with a live webinar. */
    eventType: 'EVENT' | 'WEBINAR' | 'BOTH'
    startsAt: string
    endsAt: string
    address: string
    location: { latitude: number; longitude: number }
    /** The token of its webinar. */
    internalWebinarId: string
    /** The slug of its short invitation address. */
    shorternUrl: string
  }>

/** Somebody to invite to an event: a person that the hub knows, or an address. */
export type Invitee = {
  joinUrl: string
} & Optional<{
  id: Id
  email: string
  firstname: string
  lastname: string
}>
