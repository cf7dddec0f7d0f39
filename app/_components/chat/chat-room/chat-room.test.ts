// @vitest-environment jsdom
import { effectScope, shallowRef } from 'vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import { writeAs } from '../../../../platform/realtime/chat'
import { Chat } from '@/_core/chat/chat'
import { waitForConversations, useChat, withAmira } from '@/_core/chat/chat.testing'
import { AppAudio } from '@/_core/device/app-audio'
import { keepAwake } from '@/_core/device/keep-awake'
import { buildFileObject } from '@/_core/files/file-object'
import { Files } from '@/_core/files/files'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { ChatRoomComponentController } from './chat-room.controller'
import { dragSeekPercentage, seekPercentage } from './voice-seek'

vi.mock('@/_core/device/keep-awake', () => ({ keepAwake: vi.fn() }))

const platform = useChat()

function openRoom(roomId = 'room-41-43') {
  const widget = effectScope()
  const close = () => widget.stop()
  onTestFinished(close)
  return {
    close,
    vm: widget.run(() => ChatRoomComponentController(() => roomId, shallowRef(null)))!,
  }
}

it.each([
  [' Hi', { key: 'Enter' }, [' Hi'], ''],
  [' \n', { key: 'Enter' }, [], ' \n'],
  ['にほ', { key: 'Enter', isComposing: true }, [], 'にほ'],
  ['Hi', { key: 'Escape' }, [], ''],
  ['Hi', { key: 'a' }, [], 'Hi'],
])(
  'with %j typed in the chat, the key %j sends the messages %j and leaves %j in the text field',
  (typed, key, sent, left) => {
    const publish = vi.spyOn(withAmira(), 'publish')
    const { vm } = openRoom()
    vm.write(typed)
    vm.handleKeydown(new KeyboardEvent('keydown', key))
    expect([publish.mock.calls.map(([{ message }]) => message), vm.message]).toEqual([sent, left])
  },
)

it('does not put a sent message back into the text field if the broker stored it but its confirmation was lost', async () => {
  const { vm } = openRoom()
  platform.broker.hold('/app/chat_messages')
  vm.write('Arrived ')
  vm.publish()
  Chat().context('SOCIAL', [])
  writeAs(platform, 41, 43, 'Arrived')
  await waitForConversations()
  await expect.poll(() => vm.room!.hasHistory).toBe(true)
  expect([vm.room!.messages.at(-1)!.message, vm.message]).toEqual(['Arrived', ''])
})

it('shows an error if the message with an uploaded file never reached the broker', async () => {
  const error = vi.spyOn(FeedbackNotifications(), 'error')
  Files.replace({ upload: async () => [{ id: 9511, type: 'OTHER' }] })
  const { vm } = openRoom()
  platform.broker.hold('/app/chat_messages')
  vm.room!.upload(buildFileObject(new File(['words'], 'Rota.pdf')))
  await expect.poll(() => platform.requestsTo('SEND /app/chat_messages')).toHaveLength(1)

  for (let repeats = 1; repeats <= 4; repeats++) {
    expect(error).not.toHaveBeenCalled()
    await platform.signIn(41)
    await Chat().connect(true)
    await waitForConversations()
    await expect.poll(() => vm.room!.hasHistory).toBe(true)
    await vi.advanceTimersByTimeAsync(12_000)
  }
  expect(error).toHaveBeenCalledOnce()
  expect(platform.requestsTo('SEND /app/chat_messages')).toHaveLength(4)
  expect(vm.room!.messages).toHaveLength(2)
})

it('an open chat room finds its conversation after a reset of the chat, even if the reloaded list does not contain it', async () => {
  await new Promise((resolve) => Chat().create(45, resolve))
  const { vm, close } = openRoom('room-41-45')
  platform.records.chat.rooms.pop()
  Chat().context('SOCIAL', [])
  await waitForConversations()
  await expect.poll(() => vm.room === Chat().get('room-41-45')).toBe(true)

  expect(vm.room!.isNotifiable).toBe(false)
  close()
  expect(vm.room!.isNotifiable).toBe(true)
})

type Room = ReturnType<typeof openRoom>

it.each([
  ['is sent', ({ vm }: Room) => vm.stopAudioCapture(), 1],
  ['is cancelled', ({ vm }: Room) => vm.stopAudioCapture(true), 0],
  ['reaches the maximum length of an hour', () => vi.advanceTimersByTimeAsync(3_600_000), 1],
  ['is still running when its chat room closes', ({ close }: Room) => close(), 0],
])(
  'a voice recording that %s releases the microphone and lets the screen turn off again',
  async (_, end, files) => {
    const stopRecord = vi.fn(async () => new File(['sound'], 'audio-message.m4a'))
    AppAudio.replace({ startRecord: async () => undefined, stopRecord })
    const upload = vi.spyOn(withAmira(), 'upload').mockImplementation(() => undefined)
    const room = openRoom()
    await room.vm.startAudioCapture()
    await vi.advanceTimersByTimeAsync(65_000)
    expect(room.vm.recordDuration).toBe('00:01:05')
    expect(keepAwake).toHaveBeenLastCalledWith(true)

    await end(room)
    const { recordDuration } = room.vm
    await vi.advanceTimersByTimeAsync(2000)
    expect(room.vm).toMatchObject({ isRecording: false, recordDuration })
    expect(stopRecord).toHaveBeenCalledOnce()
    expect(keepAwake).toHaveBeenLastCalledWith(false)
    expect(upload).toHaveBeenCalledTimes(files)
  },
)

it('seeks in a voice message at once on a tap, and half a second after a drag, which ignores every second move event', () => {
  const target = document.createElement('div')
  target.dataset.seekBar = ''
  target.getBoundingClientRect = () => ({ left: 100, width: 200 }) as DOMRect
  const player = { currentTime: 0, duration: 60 }

  seekPercentage({ target, clientX: 400 }, player)
  for (const clientX of [120, 140, 150, 280]) dragSeekPercentage({ target, clientX }, player)
  expect(player.currentTime).toBe(60)
  vi.advanceTimersByTime(500)
  expect(player.currentTime).toBe(15)
})
