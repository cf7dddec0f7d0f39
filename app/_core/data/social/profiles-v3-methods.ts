import { isRecord } from '../../kernel/fields'
import { APP_NETWORK } from './app-network'
import type { NetworkAction, NetworkContact } from './types'

const { FOLLOWERS, FOLLOWING } = APP_NETWORK.models.ACTIONS

export const ProfilesV3Methods = {
  /**
   * Returns the two counters of a person's profile: how many people follow them, and how many they follow. A
   * tap on a counter opens the list of these people.
   */
  statistics(sent: unknown, { id, connection, following }: NetworkContact): NetworkAction[] {
    if (!isRecord(sent)) return []
    const isOwn = connection === 'IS_YOU'
    return [FOLLOWERS, FOLLOWING].map((counter) => ({
      ...counter,
      total: Number(sent[counter.slug]) || 0,
      data: { contactsId: id },
      sref: isOwn ? `app.participants.home.${counter.slug}` : counter.sref,
      active: isOwn && counter === FOLLOWING && Boolean(following),
    }))
  },
}
