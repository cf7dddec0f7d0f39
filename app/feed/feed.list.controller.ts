import { computed, ref, useTemplateRef, watch } from 'vue'
import { shortTimeout } from '@/_core/http/timeout'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { NetworkService } from '@/_core/network/network-service'
import { useFeed } from './use-feed'

/** The home feed of a member: a single list of new entries, news, events, programmes and courses. */
export function FeedListController() {
  useScreenTitle('FEED')
  const area = useTemplateRef<HTMLIonContentElement>('area')
  const list = useFeed(async () => {
    const scroller = await area.value?.getScrollElement()
    return scroller !== undefined && scroller.scrollTop <= 0
  })
  /**
   * Whether to show the card that asks the user to complete their profile. The card sets this to false to
   * hide itself.
   */
  const showProfileProgress = ref(true)
  // Don't show the profile card if the user's profile loads after the rows of the feed: the card would push
  // them down.
  watch(
    () => list.feed.length > 0,
    () => (showProfileProgress.value &&= Boolean(scope.user)),
  )

  /**
   * Whether to wait for the settings of the courses before the feed counts as empty. These settings decide
   * which courses are visible.
   */
  const awaitsCourses = ref(true)
  void pause(shortTimeout).then(() => (awaitsCourses.value = false))
  const areCoursesPending = () =>
    awaitsCourses.value && scope.courses?.some(({ settings }) => !settings)

  return {
    list,
    isFeedEmpty: () =>
      list.hasEnded &&
      list.feed.length + list.nonListedCourses.length === 0 &&
      !areCoursesPending(),
    writableNetworks: computed(() => NetworkService().getWritableNetworks()),
    showProfileProgress,
  }
}
