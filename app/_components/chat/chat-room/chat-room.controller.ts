import { reactive, ref, type ShallowRef, watch } from 'vue'
import { type FileSourceName, fileSources } from '@/_components/media/extras-menu/file-sources'
import type { Id } from '@/_core/chat/chat-records'
import type { ChatConversation } from '@/_core/chat/conversation'
import { buildFileObject, type FileObject } from '@/_core/files/file-object'
import { FILES_CONSTANTS } from '@/_core/files/files-constants'
import { currentSession } from '@/_core/session/session-lifetime'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { useMessageScroll } from './use-message-scroll'
import { useMessageText } from './use-message-text'
import { useRoom } from './use-room'
import { useVoiceRecording } from './use-voice-recording'
import * as voiceSeek from './voice-seek'

const captures = {
  PHOTO_CAMERA: 'MOBILE_IMAGE',
  VIDEO_CAMERA: 'MOBILE_VIDEO',
  LIBRARY: 'MOBILE_IMAGE_OR_VIDEO',
} satisfies Record<string, FileSourceName>

export type ChatRoomApi = ReturnType<typeof ChatRoomComponentController>

export function ChatRoomComponentController(
  roomId: () => Id,
  area: Readonly<ShallowRef<HTMLElement | null>>,
) {
  const session = currentSession()
  const isAttaching = ref(false)
  const { scrollToEnd, keepPlace, ...scroll } = useMessageScroll(area, loadOlder)
  const room = useRoom(roomId, ({ you }) => you || scrollToEnd())
  const text = useMessageText(room, scrollToEnd)

  function loadOlder() {
    if (room.value?.hasHistory && !room.value.isLoading) room.value.history()
  }
  const countRows = ({ messagesBeforeReload, messages, sending }: ChatConversation) =>
    messagesBeforeReload.length + messages.length + sending.size
  watch(() => room.value && countRows(room.value), keepPlace)
  // Load older messages until they fill the chat's area. Before that, the user cannot scroll up to load them.
  watch(() => room.value?.messages[0], scroll.loadOlderAtTop)

  function upload(file: FileObject) {
    // Don't upload the file if the session has ended while the file chooser was open.
    if (session.isOver) return
    room.value?.upload(file)
    void scrollToEnd()
  }

  async function attach(source: FileSourceName) {
    isAttaching.value = false
    const files = await fileSources[source].choose().catch((failure?: { status?: number }) => {
      const isRefused = failure?.status === FILES_CONSTANTS.error.NOT_ALLOWED
      if (isRefused) FeedbackNotifications().warning('FILE_NOT_ALLOWED')
      return []
    })
    files.forEach(upload)
  }

  const voice = useVoiceRecording((file) => upload(buildFileObject(file)))
  watch(voice.isRecording, () => (isAttaching.value = false))

  return reactive({
    ...scroll,
    ...text,
    ...voice,
    ...voiceSeek,
    room,
    isAttaching,
    getRoomName: () => room.value?.name,
    write: (typed: string) => void (text.message.value = typed),
    messageFocus() {
      isAttaching.value = false
      room.value?.focus()
    },
    toggleAttachments: (isOpen = !isAttaching.value) => void (isAttaching.value = isOpen),
    attachFile: () => attach('FILE'),
    captureMedia: (type: keyof typeof captures) => attach(captures[type]),
  })
}
