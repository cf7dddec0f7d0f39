import { computed, reactive, ref, type Ref } from 'vue'
import type { WebinarPollOption } from '@/_core/data/records/webinar'
import {
  SocialWebinarsPolls,
  SocialWebinarsPollsClose,
  SocialWebinarsPollsOpen,
} from '@/_core/data/webinars'
import { attempt } from '../webinar/attempt'
import { oneAtATime } from './one-at-a-time'

export type Poll = ReturnType<typeof SocialWebinarsPolls.create>

export const isFilledIn = ({ option, deleted }: WebinarPollOption) => !!deleted || !!option?.trim()

/** What an administrator can change in it. */
const wordingOf = ({ question, options }: Poll) =>
  JSON.stringify([question, options?.map(({ option, deleted }) => [option, !!deleted])])

/** How an administrator writes, publishes and closes the current poll. */
export function usePollEditor(
  webinarsToken: string,
  current: Ref<Poll | undefined>,
  reload: () => Promise<void>,
) {
  const isCreate = ref(false)
  const poll = () => current.value!
  const keys = () => ({ webinarsToken, webinarsPollsToken: poll().token })
  let savedWording = ''

  const beginBlank = () => void (current.value = SocialWebinarsPolls.create({ webinarsToken }))

  /** The poll is as the service has it. */
  function settle() {
    savedWording = wordingOf(poll())
    if (!poll().options?.length) poll().addOption()
  }

  async function write() {
    const answer = await poll().save()
    if (answer?.options?.every(({ token }) => token)) {
      Object.assign(poll(), answer)
      return settle()
    }
    // Without its tokens, the next save would add all of it again.
    beginBlank()
    await reload()
  }

  return reactive({
    isCreate,
    /** Its options are asked for only once it has been saved. */
    isValid: computed(() => {
      const { question, token, options } = current.value ?? {}
      return !!question?.trim() && (!token || (options ?? []).every(isFilledIn))
    }),

    /** After the polls were asked for: with the current one, or else a blank one. */
    begin(wereRead: boolean) {
      if (current.value) isCreate.value = true
      else beginBlank()
      if (wereRead) settle()
    },
    edit: () => void (isCreate.value = true),

    /** A saved one is only marked, and can be brought back until the next save. */
    discardOption(option: WebinarPollOption) {
      if (option.token) return void (option.deleted = !option.deleted)
      poll().options = poll().options!.filter((other) => other !== option)
      // The button that adds one stands in the last row.
      if (poll().options!.length === 0) poll().addOption()
    },

    save: () =>
      attempt(write(), {
        success: poll().token
          ? 'FEEDBACK_WEBINAR_POLL_UPDATE_SUCCESS'
          : 'FEEDBACK_WEBINAR_POLL_CREATE_SUCCESS',
        error: 'FEEDBACK_WEBINAR_POLL_CREATE_ERROR',
      }),

    async destroy() {
      const isGone = await attempt(poll().destroy(), {
        success: 'FEEDBACK_WEBINAR_POLL_DESTROY_SUCCESS',
        error: 'FEEDBACK_WEBINAR_POLL_DESTROY_ERROR',
      })
      if (!isGone) return
      isCreate.value = false
      beginBlank()
    },

    open: oneAtATime(() => {
      async function publish() {
        // The audience is asked what the administrator sees.
        if (wordingOf(poll()) !== savedWording) await write()
        await SocialWebinarsPollsOpen.create(keys()).save()
        poll().status = 'OPEN'
      }
      return attempt(publish(), {
        success: 'FEEDBACK_WEBINAR_POLL_PUBLISHED',
        error: 'FEEDBACK_WEBINAR_POLL_PUBLISH_ERROR',
      })
    }),

    close: oneAtATime(async () => {
      const isClosed = await attempt(SocialWebinarsPollsClose.create(keys()).save(), {
        success: 'FEEDBACK_WEBINAR_POLL_CLOSED',
        error: 'FEEDBACK_WEBINAR_POLL_CLOSE_ERROR',
      })
      if (isClosed) await reload()
    }),
  })
}
