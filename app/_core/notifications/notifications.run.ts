import { hasShell } from '../device/shell'
import { listen } from '../kernel/events'
import { createLifetime, type Lifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'
import { afterChange, firstContent } from '../navigation/after-change'
import { currentSession } from '../session/session-lifetime'

/** Registers the device for push messages after each sign-in, once the first screen has its content. */
export function runNotifications() {
  let newest: Lifetime | undefined

  async function register() {
    newest?.end()
    const session = (newest = createLifetime(currentSession()))
    await firstContent()
    await pause(100)
    await afterChange(async () => {
      if (session.isOver) return
      const { registerDevice } = await import('./register-device')
      await registerDevice(session)
    })
  }

  listen('authentication:logged:in', register)
  // Register also when a token is refreshed: if the stored token has expired, the session begins with a
  // refresh instead of a sign-in.
  listen('authentication:refresh:update', () => {
    if (!newest || newest.isOver) void register()
  })
  if (!hasShell()) return
  void import('./open-chat-notice').then((notices) => notices.openChatNoticeOnTap())
  void import('./clear-notices').then((notices) => notices.clearNoticesOnResume())
}
