import { shallowReactive } from 'vue'
import type { Webinar } from '@/_core/data/records/webinar'
import { SocialWebinarsRegistrants } from '@/_core/data/webinars'
import type { Fields } from '@/_core/kernel/fields'
import { createTurns } from '@/_core/kernel/turns'
import { currentSession } from '@/_core/session/session-lifetime'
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
 * The switches of a registrant. The webinar holds only what the service has taken, so a switch whose
 * change fails goes back.
 */
export function useRegistrantChoices(webinar: () => Webinar) {
  const session = currentSession()
  const inTurn = createTurns()
  const waiting = shallowReactive<{ choice: Choice; isOn: boolean }[]>([])

  async function save({ group, name }: Choice, isOn: boolean) {
    const { token, notification, settings } = webinar()
    const chosen = { notification: { ...notification }, settings: { ...settings } }
    Object.assign(chosen[group], { [name]: isOn })
    const keys = { webinarsToken: token, webinarsRegistrantsToken: token }
    const answer = await SocialWebinarsRegistrants.create({ ...keys, ...chosen }).save()
    Object.assign(webinar(), chosen, { notification: answer?.notification ?? chosen.notification })
  }

  return {
    isOn(choice: Choice) {
      const saved = (webinar()[choice.group] as Fields | undefined)?.[choice.name]
      return waiting.findLast((change) => change.choice === choice)?.isOn ?? !!saved
    },
    updateRegistrant(choice: Choice, isOn: boolean) {
      waiting.push({ choice, isOn })
      return inTurn(async () => {
        if (!session.isOver) await attempt(save(choice, isOn))
        waiting.shift()
      })
    },
  }
}
