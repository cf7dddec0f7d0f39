import { isConnectionPending } from '@/_core/chat/pending-connection'
import { listen } from '@/_core/kernel/events'
import { scope } from '@/_core/kernel/scope'
import { firstContent } from '@/_core/navigation/after-change'
import { currentSession, onSessionEnd } from '@/_core/session/session-lifetime'

/** Connects members to the message broker whenever the hub has loaded. Only they load the code for it. */
export function runConnections() {
  listen('bootstrap:completed', async () => {
    if (!scope.isLogged) return
    const session = currentSession()
    isConnectionPending.value = scope.hasChat()
    await firstContent()
    // If the code of the connections can't be loaded, continue without them until the hub loads again.
    const connections = await import('./connections').catch(() => undefined)
    if (session.isOver) return
    connections?.openConnections()
    isConnectionPending.value = false
  })
  onSessionEnd(() => (isConnectionPending.value = false))
}
