// @vitest-environment jsdom
import { effectScope } from 'vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import { Chat } from '@/_core/chat/chat'
import { waitForConversations, useChat } from '@/_core/chat/chat.testing'
import { landingState } from '@/_core/config/app'
import { router } from '@/_core/navigation/router'
import { ChatRoomController } from './chat.room.controller'

const platform = useChat()
const replacing = { location: 'replace' }

function openRoomScreen(params: object) {
  const go = vi.spyOn(router.stateService, 'go').mockResolvedValue(undefined as never)
  go.mockClear()
  Object.assign(router.globals.params, { profileId: null }, params)
  const screen = effectScope()
  onTestFinished(() => screen.stop())
  return { go, vm: screen.run(ChatRoomController)! }
}

it.each([
  [45, ['app.chat.room', { roomId: 'room-41-45' }, replacing]],
  [999, ['app.chat.list', undefined, replacing]],
])(
  'looks up the room by the profile id %d, even if the URL contains the id of another room',
  async (profileId, expectedCall) => {
    const { go, vm } = openRoomScreen({ roomId: 'room-41-42', profileId })
    expect(vm.roomId).toBeUndefined()
    await expect.poll(() => go.mock.calls).toEqual([expectedCall])
  },
)

it('waits for the list of rooms before it treats a room as unknown', async () => {
  Chat().context('SOCIAL', [])
  platform.records.chat.rooms.push([41, 45])
  const { go } = openRoomScreen({ roomId: 'room-41-45' })
  await waitForConversations()
  expect(go).not.toHaveBeenCalled()
})

it('opens the home screen when the chat is switched off', async () => {
  const { go } = openRoomScreen({ roomId: 'room-41-42' })
  Chat().isEnabled(false)
  await expect.poll(() => go.mock.calls).toEqual([[landingState(), undefined, replacing]])
})
