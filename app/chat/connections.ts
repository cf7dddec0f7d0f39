import { Chat } from '@/_core/chat/chat'
import { ENVIRONMENT } from '@/_core/config/environment'
import { scope } from '@/_core/kernel/scope'
import { NetworkService } from '@/_core/network/network-service'
import { IO } from '@/_core/realtime/io'
import { IO_CONSTANTS } from '@/_core/realtime/io-constants'

/** Connects to the broker. The connections close at the end of the session. */
export function openConnections() {
  const hasLog = ENVIRONMENT.name === 'DEVELOPMENT'
  const networks = NetworkService().getNetworksInstancesId()
  const hasChat = scope.hasChat()
  if (!hasChat) Chat().disconnect()

  for (const connection of hasChat ? [Chat(), IO()] : [IO()]) {
    connection.debug(hasLog)
    connection.context(IO_CONSTANTS.contexts.social, networks)
    // Ignore a failed attempt, because the connection retries by itself.
    connection.connect().catch(() => undefined)
  }
}
