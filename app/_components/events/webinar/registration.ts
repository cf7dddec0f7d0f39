import type { Webinar } from '@/_core/data/records/webinar'
import { SocialWebinars, SocialWebinarsRegistrants } from '@/_core/data/webinars'
import { classifyFailure } from '@/_core/http/classify-failure'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { scope } from '@/_core/kernel/scope'
import { currentScreen } from '@/_core/navigation/router'
import { attempt } from './attempt'

const ownRegistration = ({ token }: Webinar) =>
  SocialWebinarsRegistrants.create({ webinarsToken: token })

const reloadWebinar = async (webinar: Webinar) =>
  (await SocialWebinars.get({ webinarsToken: webinar.token }).catch(reportUnexpected)) ?? webinar

/**
 * The webinars for which the user is being registered or unregistered. A second tap is ignored, because the
 * service would refuse it.
 */
const changing = new WeakSet<Webinar>()

async function change(
  webinar: Webinar,
  shouldBeRegistered: boolean,
  sendChange: () => Promise<void>,
) {
  if (changing.has(webinar)) return false
  changing.add(webinar)
  const request = sendChange().catch(async (failure) => {
    // The service also refuses a change that the user has already made elsewhere, such as on another phone.
    // So load the webinar again, and treat the refusal as a failure only if the change is missing.
    if (classifyFailure(failure) !== 'failed') Object.assign(webinar, await reloadWebinar(webinar))
    if (Boolean(webinar.isRegistrant) !== shouldBeRegistered) throw failure
  })
  return attempt(request).finally(() => changing.delete(webinar))
}

/**
 * Registers the user for a webinar. Returns whether it succeeded. Visitors have to sign up first, and then
 * return to the current screen.
 */
export async function register(webinar: Webinar) {
  if (!scope.isLogged) {
    scope.signUp(currentScreen.value.name)
    return false
  }
  return change(webinar, true, async () => {
    const answer = await ownRegistration(webinar).save()
    webinar.isRegistrant = true
    // If the response to the registration lacks the default reminders, read them from the webinar.
    const { notification, settings } = answer?.notification ? answer : await reloadWebinar(webinar)
    Object.assign(webinar, { notification, settings })
  })
}

/** Cancels the user's registration for a webinar. Returns whether it succeeded. */
export const unregister = (webinar: Webinar) =>
  change(webinar, false, async () => {
    await ownRegistration(webinar).destroy()
    Object.assign(webinar, { isRegistrant: false, notification: null, settings: null })
  })
