import { service } from '../kernel/service'
import { hasShell } from './shell'

/** Sends a user to the error screen who opens a screen that is nothing without a connection. */
const offline = {
  error: 'OFFLINE',
  redirectTo: 'app.errors.home',
  params: { errorId: 'state-offline' },
}

export const Connection = service('Connection', () => {
  /** "wifi", "cellular", "none" and so on; the plug-in tells it, and each change of it. */
  let connectionType: string | undefined
  if (hasShell()) void followPlugIn()

  async function followPlugIn() {
    const { Network } = await import('@capacitor/network')
    await Network.addListener('networkStatusChange', (status) => {
      connectionType = status.connectionType
    })
    connectionType = (await Network.getStatus()).connectionType
  }

  function isOnline() {
    return (connectionType !== undefined && connectionType !== 'none') || navigator.onLine
  }

  return {
    isOnline,
    /** An entry guard of screens. */
    async resolveIsOnline() {
      if (!isOnline()) throw offline
      return true
    },
  }
})
