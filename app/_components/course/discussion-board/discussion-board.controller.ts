import { ref } from 'vue'
import { OC_CO_ST_TO_Argument, OC_CO_ST_Topic } from '@/_core/data/cavora-v1'
import { usePagedList } from '@/_core/paged-list/paged-list'
import { useMessage } from './message'
import { addSent, type Place, topicArguments } from './topic-arguments'

export function DiscussionBoardController(place: Place) {
  const { topic } = place
  const { read, send } = topicArguments(place)
  // What others have written since is there when the board opens again.
  OC_CO_ST_Topic.ejectAll()
  OC_CO_ST_TO_Argument.ejectAll()

  const list = usePagedList(read)
  const lastSent = ref<number>()
  const newArgument = useMessage(`argument-${topic.id}`, async (body) => {
    const sent = await send({ topic, body })
    lastSent.value = sent?.id
    await addSent(list, sent)
  })
  return { list, lastSent, newArgument }
}
