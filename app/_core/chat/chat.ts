import { ref, watch } from 'vue'
import { ENVIRONMENT } from '../config/environment'
import { reportUnexpected } from '../http/report-unexpected'
import { announce } from '../kernel/events'
import { useLifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'
import { scope } from '../kernel/scope'
import { service } from '../kernel/service'
import { afterChange } from '../navigation/after-change'
import { router } from '../navigation/router'
import { Profile } from '../profile/profile'
import { useBrokerConnection } from '../realtime/broker-connection'
import { type ContextIds, createBrokerContext } from '../realtime/broker-context'
import { createBrokerLog, type Debug } from '../realtime/broker-log'
import { onSessionEnd } from '../session/session-lifetime'
import { CHAT_CONSTANTS, CHAT_CONSTANTS_ROUTES } from './chat-constants'
import type { Id } from './chat-records'
import { createChatRequests } from './chat-requests'
import { createChatStore } from './chat-store'
import type { ChatConversation } from './conversation'
import { createConversationLoader } from './conversation-loader'
import { markOwnMessage } from './conversation-messages'
import { isConnectionPending } from './pending-connection'
import { recoverMessages } from './undelivered-messages'

declare module '../kernel/events' {
  interface AppEvents {
    'chat:isEnabled': { isEnabled: boolean }
  }
}

/**
 * How long the app waits between sending the user's networks to the broker and requesting the
 * conversations, in milliseconds. The broker needs this time to process them.
 */
const listingDelay = 1000

/** The one-to-one chat, on a connection of its own. Its getters are reactive. */
export const Chat = service('Chat', () => {
  const isOn = ref<boolean>(ENVIRONMENT.chat.mobile.isEnabled)
  const isListed = ref(false)
  /** Whether the list of conversations was loaded before, in the same session and for the same networks. */
  let wasListed = false
  const listings = useLifetime()

  const log = createBrokerLog((record) => JSON.stringify(record, null, 2))
  const connection = useBrokerConnection({
    log,
    markers: {
      connected: 'CHAT CONNECT RESOLVE',
      refused: 'CHAT CONNECT REJECT',
      closed: 'CHAT ON WEB SOCKET CLOSE',
    },
    onConnect() {
      requests.subscribe((message) => loader.receive(markOwnMessage(message, dependencies)))
      // Load the profile, because it sets `scope.user`, which is needed to recognise the user's own
      // messages.
      Profile().get().catch(reportUnexpected)
      void reloadConversations()
    },
  })
  const context = createBrokerContext(connection)
  const requests = createChatRequests(connection, log)
  const dependencies = { requests, user: () => scope.user }
  const store = createChatStore(dependencies)
  const loader = createConversationLoader(requests, store)

  watch(() => scope.user?.id, store.applyUserProfile)

  /** Empties the lists of conversations. Returns a lifetime that ends when they are emptied again. */
  function clearLists() {
    requests.dropPending()
    store.clearLists()
    isListed.value = false
    return listings.renew()
  }

  async function reloadConversations() {
    context.announce()
    const listing = clearLists()
    await pause(listingDelay)
    if (listing.isOver) return
    loader.list(wasListed, () => {
      isListed.value = wasListed = true
      for (const room of store.chats) void recoverMessages(room, listing)
    })
  }

  function disconnect() {
    void connection.disconnect()
    clearLists()
    store.dropUnlistedRooms()
    wasListed = false
  }
  onSessionEnd(disconnect)

  function isEnabled(): boolean
  function isEnabled<Self>(this: Self, value: boolean): Self
  function isEnabled(this: unknown, value?: boolean) {
    if (value === undefined) return isOn.value
    isOn.value = value
    if (!value) disconnect()
    announce(CHAT_CONSTANTS.events.isEnabled, { isEnabled: value })
    return this
  }

  function get(): ChatConversation[]
  function get(roomId: Id): ChatConversation | undefined
  function get(roomId?: Id) {
    return roomId === undefined ? store.chats : store.get(roomId)
  }

  /**
   * Adds a search result to the list, or opens the conversation with a person by their profile id. Does
   * nothing without a connection.
   */
  function create(wanted?: ChatConversation | Id, callback?: (added?: ChatConversation) => void) {
    if (!wanted || !connection.isConnected()) return
    if (typeof wanted !== 'object') return loader.openWith(wanted, callback)
    const added = store.addConversation(wanted)
    callback?.(added)
  }

  function switchNotifications(isNotifiable: boolean, roomId?: Id) {
    if (!connection.isConnected()) return
    const rooms = roomId === undefined ? store.chats : [store.get(roomId)]
    for (const room of rooms) if (room) room.isNotifiable = isNotifiable
  }

  const self = {
    connect: (isReconnect?: boolean) =>
      isOn.value ? connection.connect(isReconnect) : Promise.reject(),
    disconnect,
    isConnected: connection.isConnected,
    isConnecting: () => isConnectionPending.value || connection.isConnecting(),
    isEnabled,
    /** Whether the list of conversations is loaded completely. False while it is being reloaded. */
    isListed: () => isListed.value,

    /**
     * Tells the broker which networks concern the user, now and at each reconnect. If they have changed, the
     * list of conversations is reloaded, and disappears for a moment.
     */
    context(name: string, ids: ContextIds) {
      const hasChanged = context.remember(name, ids)
      if (hasChanged) wasListed = false
      if (!hasChanged) context.announce()
      else if (connection.isConnected()) void reloadConversations()
      return self
    },
    debug(debug: Debug) {
      log.setLogger(debug)
      return self
    },

    get,
    search: loader.search,
    create,
    openChatFloating: (profileId: Id) =>
      create(profileId, (room) => room && store.addWindow(room.roomId)),
    openChatRoute: (profileId: Id) => create(profileId, (room) => room && openRoomViaList(room)),

    addWindow: store.addWindow,
    removeWindow: store.removeWindow,
    getWindows: () => store.windows,

    getUnreadChats: () => store.unreadChats.value,
    hasUnreadChats: () => store.unreadChats.value > 0,
    activityChats: (isReset?: boolean) =>
      isReset ? void (store.unreadChats.value = 0) : store.recount(),

    enableNotifications(roomId?: Id) {
      switchNotifications(true, roomId)
      return self
    },
    disableNotifications(roomId?: Id) {
      switchNotifications(false, roomId)
      return self
    },
  }
  return self
})

/** Opens the list before the room, so that Back leads from the room to the list. */
async function openRoomViaList({ roomId }: ChatConversation) {
  const { list, room } = CHAT_CONSTANTS_ROUTES.routes
  await afterChange(() => router.stateService.go(list))
  await afterChange(() => router.stateService.go(room, { roomId }))
}
