import { watch } from 'vue'
import { Chat } from '@/_core/chat/chat'
import { CHAT_CONSTANTS_ROUTES } from '@/_core/chat/chat-constants'
import { useLifetime } from '@/_core/kernel/lifetime'
import { router } from '@/_core/navigation/router'
import { replaceScreen, useChatScreen } from './chat.controller'

const { list, room } = CHAT_CONSTANTS_ROUTES.routes

export function ChatRoomController() {
  useChatScreen('CHAT.ROOM.TITLE')
  const { roomId, profileId } = router.globals.params
  // Never look up a person's id among the rooms, because another room may have the same id.
  if (profileId) openRoomWith(profileId)
  else leaveUnlessKnown(roomId)
  return { roomId: profileId ? undefined : (roomId as string) }
}

function openRoomWith(profileId: string | number) {
  const lookups = useLifetime()
  function findRoom() {
    const lookup = lookups.renew()
    Chat().create(profileId, (found) => {
      if (lookup.isOver) return
      void (found ? replaceScreen(room, { roomId: found.roomId }) : replaceScreen(list))
    })
  }
  // When the chat reloads its list of rooms, it drops the pending request for this room. So repeat the
  // request.
  watch(Chat().isListed, findRoom, { immediate: true })
}

function leaveUnlessKnown(roomId: string) {
  const isUnknown = () => Chat().isListed() && !Chat().get(roomId)
  watch(isUnknown, (value) => value && replaceScreen(list), { immediate: true })
  // Mark the messages as read that arrived while the room was open.
  useLifetime().onEnd(() => Chat().get(roomId)?.activity(true))
}
