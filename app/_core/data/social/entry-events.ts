import { listen } from '../../kernel/events'
import type { Id } from '../../kernel/ids'
import type { NetworkEntry } from './types'

/**
 * The value that listeners to events about entries receive: the network and the entry that the event
 * concerns. For a comment or a repost, this is the original entry.
 */
export interface EntryEvent {
  instancesId: Id
  instancesThreadsToken: string
}

/**
 * The value that listeners receive when an entry, a comment or a repost was created. It contains the new
 * entry if the service has returned it.
 */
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
  /** The user has tapped the comment button of an entry, so the comment field should open. */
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

/** Either the name of an event about entries, or an object that contains such names at any depth. */
type Events = keyof EntryEvents | { readonly [member: string]: Events }

/**
 * Calls a function whenever one of the given events about entries occurs, as in
 * `listenToAll(APP_NETWORK_ENTRIES.events, list.refresh)`.
 */
export function listenToAll(events: Events, call: (event: Partial<EntryEvent>) => unknown) {
  if (typeof events === 'string') listen(events, call)
  else for (const member of Object.values(events)) listenToAll(member, call)
}

/**
 * Calls a function whenever one of the events concerns the entry with this token. The function can return
 * `HANDLED` to keep the event from later listeners.
 */
export const listenToEntry = (
  events: Events,
  token: () => string | undefined,
  call: () => unknown,
) => listenToAll(events, (event) => event.instancesThreadsToken === token() && call())
