import { computed, reactive, ref, shallowRef, watch } from 'vue'
import type { Webinar } from '@/_core/data/records/webinar'
import { SocialWebinars, SocialWebinarsRoomsMessages } from '@/_core/data/webinars'
import { useField } from '@/_core/forms/field'
import { useForm } from '@/_core/forms/form'
import { retryUntilAnswered } from '@/_core/http/retry-until-answered'
import { useLifetime } from '@/_core/kernel/lifetime'
import { Analytics } from '@/_core/reports/analytics'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { attempt } from '../webinar/attempt'

/** The time between two searches for the chat room, in milliseconds. */
const searchInterval = 10_000

export function CavoraWebinarsQuestionController(token: string, isDisabled: () => boolean) {
  const webinar = shallowRef<Webinar>()
  const isLoading = ref(false)
  const canAsk = computed(() => !!webinar.value?.chatRoom && !isDisabled())
  const loads = useLifetime()

  const message = useField('', { required: true })
  const form = useForm({ message }, async (question) => {
    const keys = { webinarsToken: token, webinarsRoomsToken: webinar.value?.chatRoom?.roomId }
    const sending = SocialWebinarsRoomsMessages.create({ ...keys, ...question }).save()
    await attempt(sending, {
      success: 'WEBINARS.QUESTION.SUCCESS',
      error: 'WEBINARS.QUESTION.ERROR',
    })
    // Await the request itself, too, so that the form notices a failure: `attempt` shows an error message,
    // but does not throw.
    await sending
    Analytics().trackEvent('Question', 'Submit', 'Click')
  })

  /**
   * Loads the webinar whenever the form is enabled, because its chat room may be new. The questions go to
   * that room.
   */
  async function load() {
    const load = loads.renew()
    isLoading.value = true
    const found = await retryUntilAnswered(() => SocialWebinars.get({ webinarsToken: token }), load)
    if (load.isOver) return
    webinar.value = found ?? webinar.value
    isLoading.value = false
  }

  // Show the message that the form is "not open yet" only when the form first appears. The text would be
  // wrong after the end of a webinar.
  if (isDisabled()) FeedbackNotifications().info('WEBINARS.QUESTION.DISABLED')
  watch(isDisabled, (isOff) => isOff || load(), { immediate: true })

  /** Whether the user has written a question, but the webinar has no chat room yet. */
  const isWaiting = computed(
    () => !!message.value && !!webinar.value && !webinar.value.chatRoom && !isDisabled(),
  )
  // Most hosts create the room only at the start or later. So search for it while a question is waiting.
  watch(isWaiting, (isWaiting, _, onCleanup) => {
    if (!isWaiting) return
    const findRoom = () => void (isLoading.value || load())
    findRoom()
    const timer = setInterval(findRoom, searchInterval)
    onCleanup(() => clearInterval(timer))
  })

  return reactive({ message, form, isLoading, isWaiting, canAsk })
}
