import type { ChatEntry } from '@/_components/chat/chat-list-item/chat-entry'
import { CHAT_CONSTANTS_ROUTES } from '@/_core/chat/chat-constants'
import { router } from '@/_core/navigation/router'
import { usePagedList } from '@/_core/paged-list/paged-list'
import { Profile, type UserProfile } from '@/_core/profile/profile'
import { useChatScreen } from './chat.controller'

export type ChatCreateModel = ReturnType<typeof ChatCreateController>

const query = { data: ['BIOGRAPHY', 'STATISTICS', 'CONNECTED'], limit: 20 }

/** Converts a person to a row of a chat list. The person's id takes the place of the room id. */
function toEntry({ id, avatar, fullName, name }: UserProfile): ChatEntry {
  const person = { id, avatar: avatar ?? undefined, name: fullName || name || undefined }
  return {
    roomId: id,
    name: person.name,
    avatar: person.avatar,
    participants: [person],
    roster: { ...person, online: false },
  }
}

export function ChatCreateController() {
  useChatScreen('CHAT.CREATE.TITLE')
  const readPage = async (page: number) =>
    (await Profile().listFollowers({ ...query, page })).map(toEntry)

  return {
    profiles: usePagedList(readPage, ({ roomId }) => roomId),
    openChat: ({ roomId }: ChatEntry) =>
      void router.stateService.go(CHAT_CONSTANTS_ROUTES.routes.room, { roomId, profileId: roomId }),
  }
}
