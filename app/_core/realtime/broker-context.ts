import type { Id } from '../kernel/ids'
import type { BrokerConnection } from './broker-connection'
import { IO_CONSTANTS } from './io-constants'

export type ContextIds = Id | Id[]

/**
 * Tells the broker which networks concern the user. This must be repeated at each reconnect, because the
 * broker forgets it when the connection closes.
 */
export function createBrokerContext({ send }: BrokerConnection) {
  const { topics, uuids } = IO_CONSTANTS
  let remembered: { context: string; contextId: Id[] } | undefined

  return {
    /** Stores the networks for each connect. Returns whether they have changed. */
    remember(context: string, ids: ContextIds) {
      const before = JSON.stringify(remembered)
      remembered = { context, contextId: [ids].flat() }
      return JSON.stringify(remembered) !== before
    },
    announce() {
      const uuid = uuids.context + uuids.separator + Date.now()
      if (remembered) send(topics.publish.context, { ...remembered, uuid })
    },
  }
}
