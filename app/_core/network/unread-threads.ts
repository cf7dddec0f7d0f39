import { reactive } from 'vue'
import { SocialParticipants } from '../data/social-v1'
import { reportUnexpected } from '../http/report-unexpected'
import { announce } from '../kernel/events'
import type { Id } from '../kernel/ids'

/** Counts the unread entries of all networks, by the latest number that the service returned for each. */
export function createUnreadThreads() {
  /** The numbers of unread entries, by the `instanceId` of the network. */
  const instances = reactive(new Map<Id, number>())

  return {
    instances,
    get total() {
      return [...instances.values()].reduce((sum, count) => sum + count, 0)
    },

    async fetch(instancesId: Id) {
      const me = { instancesId, instancesParticipantsId: 'me' }
      const answer = await SocialParticipants.get(me).catch(reportUnexpected)
      if (!answer) return
      const before = instances.get(instancesId)
      instances.set(instancesId, answer.unreadThread)
      if (!before || answer.unreadThread < before) announce('social:threads:total:updated')
    },
  }
}
