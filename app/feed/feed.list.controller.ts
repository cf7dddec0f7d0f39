import { computed, ref } from 'vue'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { NetworkService } from '@/_core/network/network-service'
import { useFeed } from './use-feed'

/** What is new for a member, in one list. */
export function FeedListController() {
  useScreenTitle('FEED')
  const list = useFeed()

  return {
    list,
    isFeedEmpty: () => list.hasEnded && list.feed.length + list.nonListedCourses.length === 0,
    writableNetworks: computed(() => NetworkService().getWritableNetworks()),
    /** The card takes it away when it has nothing to ask. */
    showProfileProgress: ref(true),
  }
}
