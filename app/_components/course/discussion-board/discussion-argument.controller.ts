import { computed, ref } from 'vue'
import type { TopicArgument } from '@/_core/data/records/topic-argument'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { isSameId } from '@/_core/kernel/ids'
import { scope } from '@/_core/kernel/scope'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { useMessage } from './message'
import { type BoardContext, boardRequests } from './board-requests'

/**
 * Edits and deletes a message of the discussion board. Calls `onDeleted` once the message has been deleted.
 */
export function DiscussionArgumentController(
  context: BoardContext,
  argument: TopicArgument,
  onDeleted: () => void,
) {
  const { saveArgument, remove } = boardRequests(context)

  const edit = useMessage(
    `argument-edit-${argument.id}`,
    (body) => saveArgument({ ...argument, body }),
    (_, body) => void (argument.body = body),
    () => argument.body ?? '',
  )

  /** Whether the user is being asked to confirm the deletion. */
  const isDeleting = ref(false)
  const isBusy = ref(false)
  async function deleteArgument() {
    isBusy.value = true
    try {
      await remove(argument)
      onDeleted()
    } catch (failure) {
      reportUnexpected(failure)
      FeedbackNotifications().error(failureText(failure))
    } finally {
      isBusy.value = isDeleting.value = false
    }
  }

  const isAuthor = computed(() => isSameId(scope.user?.id, argument.profile?.id))
  const canDelete = computed(() => isAuthor.value || scope.isAdministrator)
  return { edit, isDeleting, isBusy, deleteArgument, isAuthor, canDelete }
}
