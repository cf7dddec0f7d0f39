import { OC_CO_ST_TO_Argument, OC_CO_ST_Topic } from '@/_core/data/cavora-v1'
import { usePagedList } from '@/_core/paged-list/paged-list'
import { useMessage } from './message'
import { type Place, topicArguments } from './topic-arguments'
import { useSent } from './use-sent'

export function DiscussionBoardController(place: Place) {
  const { topic } = place
  const { getArguments, sendArgument } = topicArguments(place)
  // Clear the cached messages, so that a reopened board shows what others have written in the meantime.
  OC_CO_ST_Topic.ejectAll()
  OC_CO_ST_TO_Argument.ejectAll()

  const list = usePagedList(getArguments)
  const { lastSent, addSent } = useSent(list)
  const newArgument = useMessage(
    `argument-${topic.id}`,
    (body) => sendArgument({ topic, body }),
    addSent,
  )
  return { list, lastSent, newArgument }
}
