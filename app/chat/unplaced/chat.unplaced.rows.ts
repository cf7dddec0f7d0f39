import { vi } from 'vitest'
import { Chat } from '@/_core/chat/chat'
import {
  createConversation,
  updateFromBroker,
  type ChatDependencies,
} from '@/_core/chat/conversation'
import { usePagedList } from '@/_core/paged-list/paged-list'
import { row } from '@/_core/ui/unplaced-row.testing'
import CreateScreen from './chat.create.mobile.unplaced.vue'
import Welcome from './chat.list.empty.unplaced.vue'
import ListScreen from './chat.list.mobile.unplaced.vue'
import List from './chat.list.unplaced.vue'
import RoomScreen from './chat.room.mobile.unplaced.vue'

const surroundings = { recount() {}, addWindow() {} } as unknown as ChatDependencies
const withTomas = updateFromBroker(createConversation('7', surroundings), {
  roomId: '7',
  name: 'Tomas',
})
Object.assign(withTomas, { hasHistory: true, messages: [{ token: 'a', message: 'Good morning' }] })

function holdTomas() {
  const get = (roomId?: string) => (roomId ? withTomas : [withTomas])
  Chat.replace({ ...Chat(), isConnected: () => true, get: get as never })
}

const openChat = vi.fn()
const opensTomas = { name: 'Tomas', calls: openChat, with: [withTomas] }
const vm = { chats: [], openChat, isConnected: () => true, isConnecting: () => false }
const lost = { ...vm, chats: [withTomas], isConnected: () => false }
const followers = (...people: (typeof withTomas)[]) => ({
  openChat,
  profiles: usePagedList<{ roomId: string | number }>(
    async (page) => (page ? [] : people),
    ({ roomId }) => roomId,
  ),
})

export default [
  row(ListScreen, { inputs: { vm }, prepare: holdTomas, shows: ['Chat'], control: opensTomas }),
  row(List, {
    inputs: { vm: { ...vm, chats: [withTomas] } },
    shows: [],
    hides: ['No Results'],
    control: opensTomas,
  }),
  row(List, {
    when: 'without conversations',
    inputs: { vm },
    shows: ['No Results'],
    control: { name: 'Find Participants', leadsTo: 'app.chat.create' },
  }),
  row(List, {
    when: 'without a connection',
    inputs: { vm: lost },
    shows: ['Not Connected'],
    hides: ['Tomas'],
  }),
  row(List, {
    when: 'while it connects',
    inputs: { vm: { ...lost, isConnecting: () => true } },
    shows: ['Loading'],
    hides: ['Not Connected'],
  }),
  row(Welcome, { inputs: {}, shows: ['Welcome to the chat', 'Select one of the rooms'] }),
  row(CreateScreen, {
    inputs: { vm: followers(withTomas) },
    shows: ['Create Chat Room', 'Pull to refresh'],
    control: opensTomas,
  }),
  row(CreateScreen, {
    when: 'without followers',
    inputs: { vm: followers() },
    shows: ['No Results'],
  }),
  row(RoomScreen, {
    inputs: { vm: { roomId: '7' } },
    prepare: holdTomas,
    shows: ['Chat Room', 'Good morning'],
  }),
]
