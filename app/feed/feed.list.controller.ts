import { computed, ref, useTemplateRef, watch } from 'vue'
import { shortPatience } from '@/_core/http/end-of-patience'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { NetworkService } from '@/_core/network/network-service'
import { useFeed } from './use-feed'

/** Shows everything that is new for a member in one list. */
export function FeedListController() {
  useScreenTitle('FEED')
  const area = useTemplateRef<HTMLIonContentElement>('area')
  const list = useFeed(async () => {
    const scroller = await area.value?.getScrollElement()
    return scroller !== undefined && scroller.scrollTop <= 0
  })
  /** The card sets this to false if the profile needs no more information. */
  const showProfileProgress = ref(true)
  // If the profile arrives after the rows, don't show its card: it would push them down.
  watch(
    () => list.feed.length > 0,
    () => (showProfileProgress.value &&= Boolean(scope.user)),
  )

  /**
   * Courses may still appear when their settings arrive, so wait for these before the feed counts as empty.
   */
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
