import { listen } from '../../kernel/events'
import type { Id } from '../../kernel/ids'
import type { NetworkEntry } from './types'

/** The entry that an event is about. For a comment or a repost, this is the original entry. */
export interface EntryEvent {
  instancesId: Id
  instancesThreadsToken: string
}

/** The created entry, if the service has returned it. */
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
  /** The event that is announced when the user has tapped the comment button of an entry. */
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

/** The name of an event, or an object that contains the names of several. */
type Events = keyof EntryEvents | { readonly [member: string]: Events }

/** Subscribes to one or more events: `listenToAll(APP_NETWORK_ENTRIES.events, list.refresh)`. */
export function listenToAll(events: Events, call: (event: Partial<EntryEvent>) => unknown) {
  if (typeof events === 'string') listen(events, call)
  else for (const member of Object.values(events)) listenToAll(member, call)
}

/**
 * Like `listenToAll`, but only for events about the entry with this token. `call` may return
 * `STOP_PROPAGATION`.
 */
export const listenToEntry = (
  events: Events,
  token: () => string | undefined,
  call: () => unknown,
) => listenToAll(events, (event) => event.instancesThreadsToken === token() && call())
