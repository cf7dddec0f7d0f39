import { watchEffect } from 'vue'
import { Chat } from '@/_core/chat/chat'
import { CHAT_CONSTANTS_ROUTES } from '@/_core/chat/chat-constants'
import type { ConversationRecord } from '@/_core/chat/chat-records'
import { landingState } from '@/_core/config/app'
import { afterChange } from '@/_core/navigation/after-change'
import { router } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'

export const ChatController = () => ({
  openChat: ({ roomId }: ConversationRecord) =>
    void router.stateService.go(CHAT_CONSTANTS_ROUTES.routes.room, { roomId }),
})

/** Opens a screen in place of the current one, so that Back skips the current one. */
export const replaceScreen = (name: string, params?: object) =>
  afterChange(() => router.stateService.go(name, params, { location: 'replace' }))

/** The setup of every chat screen: sets the title, and leaves the screen when the chat is switched off. */
export function useChatScreen(title: string) {
  useScreenTitle(title)
  watchEffect(() => Chat().isEnabled() || replaceScreen(landingState()))
}
