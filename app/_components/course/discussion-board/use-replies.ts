import { computed } from 'vue'
import type { TopicArgument } from '@/_core/data/records/topic-argument'
import { usePagedList } from '@/_core/paged-list/paged-list'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { useMessage } from './message'
import { type BoardContext, boardRequests } from './board-requests'
import { useSentMessages } from './use-sent-messages'

/** Loads the replies to a message of the discussion board, and holds the reply that the user is writing. */
export function useReplies(context: BoardContext, argument: TopicArgument) {
  const { readReplies, sendArgument } = boardRequests(context)

  const replies = usePagedList((page) => readReplies(argument, page))
  replies.items.push(...(argument.children ?? []))
  const count = () => argument.numberOfResponses ?? 0

  async function loadAnswers() {
    await replies.loadMore()
    if (replies.hasFailed) FeedbackNotifications().error(failureText())
  }

  const { lastSent, addSent } = useSentMessages(replies)
  const newArgument = useMessage(
    `argument-reply-${argument.id}`,
    (body) => sendArgument({ topic: argument.topic ?? context.topic, parent: argument.id, body }),
    (sent, body) => {
      argument.numberOfResponses = count() + 1
      return addSent(sent, body)
    },
  )

  return {
    replies,
    loadAnswers,
    hasMoreReplies: computed(() => !replies.hasEnded && replies.items.length < count()),
    removeReply(reply: TopicArgument) {
      replies.remove(reply)
      argument.numberOfResponses = Math.max(count() - 1, 0)
    },
    lastSent,
    newArgument,
  }
}
