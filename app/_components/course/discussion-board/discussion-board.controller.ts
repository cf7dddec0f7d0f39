import { OC_CO_ST_TO_Argument, OC_CO_ST_Topic } from '@/_core/data/cavora-v1'
import { usePagedList } from '@/_core/paged-list/paged-list'
import { useMessage } from './message'
import { type BoardContext, boardRequests } from './board-requests'
import { useSentMessages } from './use-sent-messages'

export function DiscussionBoardController(context: BoardContext) {
  const { topic } = context
  const { getArguments, sendArgument } = boardRequests(context)
  // Clear the cached messages, so that a reopened board shows what others have written in the meantime.
  OC_CO_ST_Topic.ejectAll()
  OC_CO_ST_TO_Argument.ejectAll()

  const list = usePagedList(getArguments)
  const { lastSent, addSent } = useSentMessages(list)
  const newArgument = useMessage(
    `argument-${topic.id}`,
    (body) => sendArgument({ topic, body }),
    addSent,
  )
  return { list, lastSent, newArgument }
}
