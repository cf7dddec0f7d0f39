import { listen } from '../../kernel/events'
import type { Id } from '../../kernel/ids'
import type { NetworkEntry } from './types'

/** Which entry an event is about; for a comment and a repost, the entry that they answer. */
export interface EntryEvent {
  instancesId: Id
  instancesThreadsToken: string
}

/** What was created, where the service has answered with it. */
type Created<OwnToken extends string> = { entry?: NetworkEntry } & { [Name in OwnToken]?: string }

interface EntryEvents {
  'network:entries:attachments:back': EntryEvent
  'network:entries:create': Pick<EntryEvent, 'instancesId'> & Created<'instancesThreadsToken'>
  'network:entries:destroy': EntryEvent
  'network:entries:refreshcomments': EntryEvent
  'network:entries:repost:create': EntryEvent & Created<'instancesThreadsRepostToken'>
  'network:entries:repost:open': EntryEvent
  'network:entries:comments:create': EntryEvent & Created<'instancesThreadsThreadsToken'>
  'network:entries:comments:destroy': EntryEvent
  /** The user wants to comment. */
  'network:entries:comments:widget': EntryEvent
}

declare module '../../kernel/events' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type -- all of them, as they are
  interface AppEvents extends EntryEvents {}
}

export const APP_NETWORK_ENTRIES = {
  events: {
    attachments: { back: 'network:entries:attachments:back' },
    create: 'network:entries:create',
    destroy: 'network:entries:destroy',
    refreshComments: 'network:entries:refreshcomments',
    repost: { create: 'network:entries:repost:create', open: 'network:entries:repost:open' },
  },
} as const

export const APP_NETWORK_ENTRIES_COMMENTS = {
  events: {
    create: 'network:entries:comments:create',
    destroy: 'network:entries:comments:destroy',
    widget: 'network:entries:comments:widget',
  },
} as const

/** One event, or a family of them. */
type Events = keyof EntryEvents | { readonly [member: string]: Events }

/** Hears a whole family: `listenToAll(APP_NETWORK_ENTRIES.events, list.refresh)`. */
export function listenToAll(events: Events, call: (event: Partial<EntryEvent>) => unknown) {
  if (typeof events === 'string') listen(events, call)
  else for (const member of Object.values(events)) listenToAll(member, call)
}

/** Hears them only when they are about one entry, given its token. `call` may return `HANDLED`. */
export const listenToEntry = (
  events: Events,
  token: () => string | undefined,
  call: () => unknown,
) => listenToAll(events, (event) => event.instancesThreadsToken === token() && call())
