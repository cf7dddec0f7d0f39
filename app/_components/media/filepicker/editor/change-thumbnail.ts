import { ENVIRONMENT } from '@/_core/config/environment'
import { http } from '@/_core/http/client'
import { pause } from '@/_core/kernel/pause'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { Filepicker } from '../filepicker'
import { FILEPICKER } from '../filepicker-constants'
import type { Editor } from './editor'

/** Lets the user choose another still for a video in their text. */
export async function changeThumbnail(still: HTMLElement, editor: Editor) {
  const { scrollX, scrollY } = window
  const [chosen] = (await Filepicker().open('VIDEO_THUMBNAIL')) ?? []
  const videoId = Number(
    still.closest(FILEPICKER.insertElement)?.getAttribute('insert-id') ??
      still.getAttribute('value'),
  )
  const isChanged = chosen && videoId && (await save(videoId, chosen.id))
  editor.finishEdit()
  if (!isChanged) return

  await reloadStill(still)
  editor.placeCaretAfter?.(still)
  await pause(100)
  window.scrollTo(scrollX, scrollY)
}

const save = (videoId: number, id: number) =>
  http.put(`${ENVIRONMENT.api.filesV1}/${videoId}/thumbnail`, { id }).then(
    () => true,
    (failure) => void FeedbackNotifications().error(failureText(failure)),
  )

/**
 * Reloads the still of the video after half a second, because the service needs a moment to replace the
 * picture. Its URL stays the same.
 */
async function reloadStill(still: HTMLElement) {
  const address = still.getAttribute('src') ?? ''
  still.style.opacity = '0.5'
  await pause(500)
  still.setAttribute('src', '')
  still.setAttribute('src', address)
  Object.assign(still.style, { opacity: '1', background: 'transparent', minHeight: '0' })
}
