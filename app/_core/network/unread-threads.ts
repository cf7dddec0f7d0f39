import { reactive } from 'vue'
import { SocialParticipants } from '../data/social-v1'
import { announce } from '../kernel/events'
import type { Id } from '../kernel/ids'

/** How many entries wait to be read: the sum of what each network has said last. */
export function createUnreadThreads() {
  /** By `instanceId`. */
  const instances = reactive(new Map<Id, number>())

  return {
    instances,
    get total() {
      return [...instances.values()].reduce((sum, count) => sum + count, 0)
    },

    async fetch(instancesId: Id) {
      const me = { instancesId, instancesParticipantsId: 'me' }
      const answer = await SocialParticipants.get(me).catch(() => undefined)
      if (!answer) return
      const before = instances.get(instancesId)
      instances.set(instancesId, answer.unreadThread)
      if (!before || answer.unreadThread < before) announce('social:threads:total:updated')
    },
  }
}
