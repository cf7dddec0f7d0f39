import { shallowRef } from 'vue'
import { useLifetime } from '../kernel/lifetime'
import { service } from '../kernel/service'
import { hasShell } from './shell'

/** Sends a user to the error screen who opens a screen that is nothing without a connection. */
const offline = {
  error: 'OFFLINE',
  redirectTo: 'app.errors.home',
  params: { errorId: 'state-offline' },
}

export const Connection = service('Connection', () => {
  /** "wifi", "cellular", "none" and so on, as the plug-in tells it. */
  const connectionType = shallowRef<string>()
  const isBrowserOnline = shallowRef(navigator.onLine)

  /** At each sign of a change, and when a user knows better. */
  async function check() {
    isBrowserOnline.value = navigator.onLine
    if (!hasShell()) return
    const { Network } = await import('@capacitor/network')
    connectionType.value = (await Network.getStatus()).connectionType
  }

  const { signal } = useLifetime()
  for (const change of ['online', 'offline']) window.addEventListener(change, check, { signal })
  if (hasShell()) void followPlugIn()

  async function followPlugIn() {
    const { Network } = await import('@capacitor/network')
    await Network.addListener('networkStatusChange', check)
    await check()
  }

  /** Views that ask follow the connection. */
  function isOnline() {
    const { value: type } = connectionType
    return (type !== undefined && type !== 'none') || isBrowserOnline.value
  }

  return {
    isOnline,
    /** Its type; a browser tells only whether there is one. */
    getNetwork: () => connectionType.value ?? (isBrowserOnline.value ? 'wifi' : 'none'),
    check,
    /** An entry guard of screens. */
    async resolveIsOnline() {
      if (!isOnline()) throw offline
      return true
    },
  }
})
