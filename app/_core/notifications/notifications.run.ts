import { hasShell } from '../device/shell'
import { listen } from '../kernel/events'
import { createLifetime } from '../kernel/lifetime'
import { afterChange, firstScreen } from '../navigation/after-change'

/** In milliseconds. */
const pause = 100

/** Registers the device after each sign-in, once the user is where they wanted to go. */
export function runNotifications() {
  const sessions = createLifetime()
  listen('authentication:logged:out', () => sessions.renew())
  listen('authentication:logged:in', async () => {
    const session = sessions.renew()
    await firstScreen()
    await new Promise((resolve) => setTimeout(resolve, pause))
    // What fails now is tried again after the next sign-in.
    await afterChange(async () => {
      if (session.isOver) return
      const { registerDevice } = await import('./register-device')
      await registerDevice(session)
    })
  })
  if (hasShell()) void import('./chat-notices').then((notices) => notices.followChatNotices())
}
