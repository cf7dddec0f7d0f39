// @vitest-environment jsdom
import { createApp, h } from 'vue'
import { expect, it } from 'vitest'
import ChatListItem from './chat-list-item.vue'

it.each([
  ['OTHER', 'File'],
  ['IMAGE', 'Image'],
  [undefined, 'File'],
])('a chat whose last message is a file of the type %s shows "%s"', (fileType, text) => {
  const item = { roomId: 'night', lastMessage: { file: 7, fileType } }
  const row = document.createElement('div')
  createApp({ render: () => h(ChatListItem, { item }) }).mount(row)
  expect(row.querySelector('.last')?.textContent.trim()).toBe(text)
})
