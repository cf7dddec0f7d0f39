import { hasShell } from '../device/shell'
import { listen } from '../kernel/events'
import { createLifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'
import { afterChange, firstScreen } from '../navigation/after-change'

/** Registers the device after each sign-in, once the user is where they wanted to go. */
export function runNotifications() {
  const sessions = createLifetime()
  listen('authentication:logged:out', () => sessions.renew())
  listen('authentication:logged:in', async () => {
    const session = sessions.renew()
    await firstScreen()
    await pause(100)
    // What fails now is tried again after the next sign-in.
    await afterChange(async () => {
      if (session.isOver) return
      const { registerDevice } = await import('./register-device')
      await registerDevice(session)
    })
  })
  if (hasShell()) void import('./chat-notices').then((notices) => notices.followChatNotices())
}
