import type { Webinar } from '@/_core/data/records/webinar'
import { SocialWebinarsRegistrants } from '@/_core/data/webinars'
import { scope } from '@/_core/kernel/scope'
import { currentScreen } from '@/_core/navigation/router'
import { attempt } from './attempt'

const ownRegistration = ({ token }: Webinar) =>
  SocialWebinarsRegistrants.create({ webinarsToken: token })

/** Whether the user has been registered. A visitor signs up first, and comes back. */
export async function register(webinar: Webinar) {
  if (!scope.isLogged) {
    scope.signUp(currentScreen.value.name)
    return false
  }
  const saving = ownRegistration(webinar).saveAndRead()
  if (!(await attempt(saving))) return false
  const { notification, settings } = await saving
  Object.assign(webinar, { isRegistrant: true, notification, settings })
  return true
}

/** Whether the registration is gone. */
export async function unregister(webinar: Webinar) {
  if (!(await attempt(ownRegistration(webinar).destroy()))) return false
  Object.assign(webinar, { isRegistrant: false, notification: null, settings: null })
  return true
}
