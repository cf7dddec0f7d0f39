import { formatISO } from 'date-fns'
import { reactive } from 'vue'
import type { FileObject } from '../files/file-object'
import { Files } from '../files/files'
import { reportUnexpected } from '../http/report-unexpected'
import { pause } from '../kernel/pause'
import { currentSession } from '../session/session-lifetime'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { newId } from './chat-ids'
import type { ChatMessage, ChatUpload } from './chat-records'
import type { ChatConversation, ChatDependencies } from './conversation'
import { removePlaceholder } from './conversation-messages'

/** Makes a room's name safe as a folder name, since the other person can write any text in it. */
const folderOf = (name: string) => name.replace(/[/\\\p{Cc}]|^\.+$/gu, '-')

/**
 * Uploads a file and sends it as a message. Meanwhile the conversation shows a placeholder, which then
 * becomes the message.
 */
export async function uploadFile(
  room: ChatConversation,
  chat: ChatDependencies,
  chosen: FileObject,
  callback?: (placeholder: ChatMessage) => void,
) {
  const session = currentSession()
  const file = {
    ...chosen,
    filesPath: `Chat/${folderOf(room.name)}/Attachments`,
    privacy: 'PUBLIC',
  }
  const uuid = newId('message')
  // The broker requires a numeric time zone: "+00:00" instead of "Z".
  const at = formatISO(new Date()).replace('Z', '+00:00')
  const upload = reactive<ChatUpload>({
    ...file,
    extension: '',
    progress: 0,
    isPending: true,
    isFinished: false,
  })
  const placeholder = reactive<ChatMessage>({
    at,
    roomId: room.roomId,
    from: chat.user(),
    to: room.roster.id,
    you: true,
    uuid,
    upload,
    after: room.lastMessage?.token,
  })
  room.uploads.set(uuid, placeholder)
  room.messagesMap.set(uuid, placeholder)
  room.messages.push(placeholder)

  const records = await Files()
    // Stay below 100 %: after the last byte, the file must still be stored and its message sent.
    .upload(file, (percent) => (upload.progress = Math.min(percent, 99)))
    .catch(reportUnexpected)
  if (session.isOver) return

  const stored = records?.at(-1)
  if (!stored) {
    removePlaceholder(room, placeholder)
    return FeedbackNotifications().error('UNKNOWN_UPLOAD_ERROR')
  }
  const fields = { at, file: stored.id, fileType: stored.type ?? 'OTHER' }
  Object.assign(placeholder, fields)
  // The file is stored. If there is no connection, try again to send the message, without another upload.
  while (!room.publish(fields, callback, placeholder)) {
    await pause(1000)
    if (session.isOver) return
  }
  Object.assign(upload, { isFinished: true, progress: 100 })
  await pause(1000)
  delete placeholder.upload
  room.uploads.delete(uuid)
}
