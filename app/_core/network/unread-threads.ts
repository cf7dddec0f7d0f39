import { reactive } from 'vue'
import { SocialParticipants } from '../data/social-v1'
import { announce } from '../kernel/events'

/** How many entries wait to be read: the sum of what each network has said last. */
export function createUnreadThreads() {
  /** By `instanceId`. */
  const instances = reactive(new Map<number, number>())

  return {
    instances,
    get total() {
      return [...instances.values()].reduce((sum, count) => sum + count, 0)
    },

    async fetch(instancesId: number) {
      const me = { instancesId, instancesParticipantsId: 'me' }
      const answer = await SocialParticipants.get(me).catch(() => undefined)
      if (!answer) return
      const before = instances.get(instancesId)
      instances.set(instancesId, answer.unreadThread)
      if (!before || answer.unreadThread < before) announce('social:threads:total:updated')
    },
  }
}
