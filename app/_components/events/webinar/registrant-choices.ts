import { shallowReactive } from 'vue'
import type { Webinar } from '@/_core/data/records/webinar'
import { SocialWebinarsRegistrants } from '@/_core/data/webinars'
import type { Fields } from '@/_core/kernel/fields'
import { createQueue } from '@/_core/kernel/queue'
import { currentSession, sessionService } from '@/_core/session/session-lifetime'
import { attempt } from './attempt'

export const choices = [
  ['notification', 'beforeStart', 'WEBINAR.SETTINGS.NOTIFICATION.BEFORE_START'],
  ['notification', 'oneDayBefore', 'WEBINAR.SETTINGS.NOTIFICATION.ONE_DAY_BEFORE'],
  ['notification', 'whenStart', 'WEBINAR.SETTINGS.NOTIFICATION.WHEN_START'],
  ['settings', 'showOnRegistrantList', 'WEBINAR.SETTINGS.LIST_ME_ON_REGISTRANTS_LIST'],
].map(([group, name, label]) => ({ group, name, label }) as Choice)

interface Choice {
  group: 'notification' | 'settings'
  name: string
  label: string
}

/**
 * The changes to a registrant's reminders and visibility that are still being saved. They outlive their
 * screen, so that the next screen can show them.
 */
const RegistrantChanges = sessionService('RegistrantChanges', () => ({
  pendingChanges: shallowReactive<{ token: string; choice: Choice; isOn: boolean }[]>([]),
  enqueue: createQueue(),
  /**
   * Functions that return a webinar's record from the newest screen that shows it, by the webinar's token.
   */
  webinars: new Map<string, () => Webinar>(),
}))

/**
 * The switches for a registrant's reminders and visibility. The webinar only gets a change once the service
 * has saved it, so a switch returns to its old position if that fails.
 */
export function useRegistrantChoices(webinar: () => Webinar) {
  const session = currentSession()
  const { pendingChanges, enqueue, webinars } = RegistrantChanges()
  const { token } = webinar()
  webinars.set(token, webinar)

  async function save({ group, name }: Choice, isOn: boolean) {
    const { notification, settings } = webinars.get(token)!()
    const chosen = { notification: { ...notification }, settings: { ...settings } }
    Object.assign(chosen[group], { [name]: isOn })
    const keys = { webinarsToken: token, webinarsRegistrantsToken: token }
    const answer = await SocialWebinarsRegistrants.create({ ...keys, ...chosen }).save()
    const savedChoices = { ...chosen, notification: answer?.notification ?? chosen.notification }
    Object.assign(webinars.get(token)!(), savedChoices)
  }

  return {
    isOn(choice: Choice) {
      const saved = (webinar()[choice.group] as Fields | undefined)?.[choice.name]
      const change = pendingChanges.findLast((one) => one.token === token && one.choice === choice)
      return change?.isOn ?? !!saved
    },
    updateRegistrant(choice: Choice, isOn: boolean) {
      pendingChanges.push({ token, choice, isOn })
      return enqueue(async () => {
        if (!session.isOver) await attempt(save(choice, isOn))
        pendingChanges.shift()
      })
    },
  }
}
