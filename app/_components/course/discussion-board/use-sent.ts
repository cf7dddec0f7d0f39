import { ref } from 'vue'
import type { TopicArgument } from '@/_core/data/records/topic-argument'
import { isSameId } from '@/_core/kernel/ids'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import type { PagedList } from '@/_core/paged-list/paged-list'

/** Puts what the user has sent into its list, and tells the id of the last message. */
export function useSent(list: PagedList<TopicArgument>) {
  const lastSent = ref<number>()
  const screen = useLifetime()

  async function addSent(sent: TopicArgument | undefined, text: string) {
    lastSent.value = sent?.id
    if (sent) {
      // A list that was read meanwhile may have it.
      if (!list.items.some(({ id }) => id === sent.id)) list.items.push(sent)
      return
    }

    // The service has not told it, so the list is read up to it.
    await list.refresh()
    // Once its screen is left, a list neither grows nor ends.
    while (!screen.isOver && !list.hasEnded && !list.hasFailed) await list.loadMore()
    const isSent = ({ profile, body }: TopicArgument) =>
      isSameId(profile?.id, scope.user?.id) && body?.trim() === text.trim()
    lastSent.value = list.items.findLast(isSent)?.id
  }

  return { lastSent, addSent }
}
