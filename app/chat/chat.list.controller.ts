import { Chat } from '@/_core/chat/chat'
import { ChatController, useChatScreen } from './chat.controller'

export type ChatListModel = ReturnType<typeof ChatListController>

export function ChatListController() {
  useChatScreen('CHAT.LIST.TITLE')
  const { get, isConnected, isConnecting } = Chat()
  return { ...ChatController(), chats: get(), isConnected, isConnecting }
}
