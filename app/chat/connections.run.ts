import { isConnectionPending } from '@/_core/chat/pending-connection'
import { listen } from '@/_core/kernel/events'
import { scope } from '@/_core/kernel/scope'
import { firstContent } from '@/_core/navigation/after-change'
import { currentSession, onSessionEnd } from '@/_core/session/session-lifetime'

/** Joins a member to the broker whenever the hub is known anew. A visitor fetches nothing of it. */
export function runConnections() {
  listen('bootstrap:completed', async () => {
    if (!scope.isLogged) return
    const session = currentSession()
    isConnectionPending.value = scope.hasChat()
    await firstContent()
    // What cannot be fetched now is asked for again after the next bootstrap.
    const connections = await import('./connections').catch(() => undefined)
    if (session.isOver) return
    connections?.openConnections()
    isConnectionPending.value = false
  })
  onSessionEnd(() => (isConnectionPending.value = false))
}
