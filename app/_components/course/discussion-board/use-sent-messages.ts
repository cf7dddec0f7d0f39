import { ref } from 'vue'
import type { TopicArgument } from '@/_core/data/records/topic-argument'
import { isSameId } from '@/_core/kernel/ids'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import type { PagedList } from '@/_core/paged-list/paged-list'

/** Adds the messages that the user sends to their list. `lastSent` is the id of the newest one. */
export function useSentMessages(list: PagedList<TopicArgument>) {
  const lastSent = ref<number>()
  const screen = useLifetime()

  async function addSent(sent: TopicArgument | undefined, text: string) {
    lastSent.value = sent?.id
    if (sent) {
      // Don't add the sent message twice: a page of the list that was loaded in the meantime may contain it
      // already.
      if (!list.items.some(({ id }) => id === sent.id)) list.items.push(sent)
      return
    }

    // The response does not contain the sent message, so load the whole list again and find the message
    // there.
    await list.refresh()
    // Stop loading pages of messages when the screen closes: the list then loads nothing more, so the loop
    // would never end.
    while (!screen.isOver && !list.hasEnded && !list.hasFailed) await list.loadMore()
    const isSent = ({ profile, body }: TopicArgument) =>
      isSameId(profile?.id, scope.user?.id) && body?.trim() === text.trim()
    lastSent.value = list.items.findLast(isSent)?.id
  }

  return { lastSent, addSent }
}
