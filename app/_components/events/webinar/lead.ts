import type { Webinar, WebinarProgress } from '@/_core/data/records/webinar'
import { SocialWebinars, type SocialWebinarsStart } from '@/_core/data/webinars'
import { webAddress } from '@/_core/http/address'
import { HttpFailure } from '@/_core/http/request'
import { pickFields } from '@/_core/kernel/fields'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { refusalOf } from './attempt'

/** Set-up, start, stop, or the opening of the chat room. */
export type Step = Pick<typeof SocialWebinarsStart, 'list'>

const noMeeting = 'MEETING_IS_NOT_STARTED'

/** For a service that only says that a step is done, or that the webinar is live, but not where. */
const readAnew = (webinarsToken: string): Promise<WebinarProgress[]> =>
  SocialWebinars.get({ webinarsToken }).then(
    (webinar) => [webinar],
    () => [],
  )

/** What the service says of the webinar after a step; nothing when it failed, which the user is told. */
export async function takeStep(step: Step, { token }: Webinar, error?: string) {
  try {
    // As a list, since every record of the answer counts.
    const told = await step.list([{}], { webinarsToken: token }).save()
    const isWhole =
      told.length > 0 && told.every(({ status, player }) => status !== 'LIVE' || player)
    const answers = isWhole ? told : [...told, ...(await readAnew(token))]
    // The keys of this address are no fields of the webinar.
    return answers.map((answer): WebinarProgress =>
      pickFields(answer, (name) => !name.startsWith('webinars')),
    )
  } catch (failure) {
    if (!(failure instanceof HttpFailure)) throw failure
    const isTooEarly = failure.status === 405 && refusalOf(failure) === noMeeting
    FeedbackNotifications().error(isTooEarly ? noMeeting : (error ?? failureText()))
  }
}

/** Always in the same window, so that nobody sits in the meeting twice. */
export function joinMeeting({ joinUrl }: Webinar) {
  const address = joinUrl && webAddress(joinUrl)
  if (address) window.open(address, '_orvaneWebinar')
}
