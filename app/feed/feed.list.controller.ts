import { computed, ref, useTemplateRef, watch } from 'vue'
import { shortPatience } from '@/_core/http/end-of-patience'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { NetworkService } from '@/_core/network/network-service'
import { useFeed } from './use-feed'

/** What is new for a member, in one list. */
export function FeedListController() {
  useScreenTitle('FEED')
  const area = useTemplateRef<HTMLIonContentElement>('area')
  const list = useFeed(async () => {
    const scroller = await area.value?.getScrollElement()
    return scroller !== undefined && scroller.scrollTop <= 0
  })
  /** The card takes it away when it has nothing to ask. */
  const showProfileProgress = ref(true)
  // A profile that comes so late pushes no rows down any more.
  watch(
    () => list.feed.length > 0,
    () => (showProfileProgress.value &&= Boolean(scope.user)),
  )

  /** Those that have not told yet whom they are for may still come. */
  const awaitsCourses = ref(true)
  void pause(shortPatience).then(() => (awaitsCourses.value = false))
  const isToCome = () => awaitsCourses.value && scope.courses?.some(({ settings }) => !settings)

  return {
    list,
    isFeedEmpty: () =>
      list.hasEnded && list.feed.length + list.nonListedCourses.length === 0 && !isToCome(),
    writableNetworks: computed(() => NetworkService().getWritableNetworks()),
    showProfileProgress,
  }
}
