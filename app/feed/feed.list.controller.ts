import { computed, ref, watch } from 'vue'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { NetworkService } from '@/_core/network/network-service'
import { useFeed } from './use-feed'

/** What is new for a member, in one list. */
export function FeedListController() {
  useScreenTitle('FEED')
  const list = useFeed()
  /** The card takes it away when it has nothing to ask. */
  const showProfileProgress = ref(true)
  // A profile that comes so late pushes no rows down any more.
  watch(
    () => list.feed.length > 0,
    () => (showProfileProgress.value &&= Boolean(scope.user)),
  )

  return {
    list,
    isFeedEmpty: () =>
      list.hasEnded &&
      list.feed.length + list.nonListedCourses.length === 0 &&
      !scope.courses?.some(({ settings }) => !settings),
    writableNetworks: computed(() => NetworkService().getWritableNetworks()),
    showProfileProgress,
  }
}
