import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'

const { resolve } = createRequire(import.meta.url)
const bridge = resolve('@capacitor/android/capacitor/src/main/assets/native-bridge.js')

type Options = Record<string, string>
type PlugIn = Record<string, (options: Options) => unknown>

const succeed = () => ({})

/**
 * Runs the page as in the native shell. The shell's bridge script is real, and the plug-ins behind it are
 * simulated: they store files, and have registered the phone for push messages.
 */
export async function usePhone(page: Page) {
  const files = new Set<string>()
  const opened: Options[] = []

  const at = ({ path }: Options) => ({ uri: `file:///data/${path}` })
  const plugIns: Record<string, PlugIn> = {
    App: {},
    Device: { getId: () => ({ identifier: 'device-1' }), getInfo: () => ({ model: 'Phone' }) },
    FileOpener: { open: (options) => opened.push(options) },
    FileTransfer: { downloadFile: ({ path }) => files.add(path!) },
    Filesystem: {
      getUri: at,
      mkdir: succeed,
      rename: ({ from, to }) =>
        files.delete(at({ path: from! }).uri) && files.add(at({ path: to! }).uri),
      stat: (options) => files.has(at(options).uri) && at(options),
    },
    Keyboard: { setAccessoryBarVisible: succeed, setResizeMode: succeed },
    LocalNotifications: { removeDeliveredNotifications: succeed },
    Network: { getStatus: () => ({ connected: true, connectionType: 'wifi' }) },
    SplashScreen: { hide: succeed },
    StatusBar: { setOverlaysWebView: succeed, show: succeed },
  }
  await page.exposeFunction('askPhone', (plugIn: string, method: string, options: Options) =>
    plugIns[plugIn]?.[method]?.(options),
  )
  const listening = [{ name: 'addListener' }, { name: 'removeListener' }]
  const headers = Object.entries(plugIns).map(([name, methods]) => ({
    name,
    methods: [
      ...listening,
      ...Object.keys(methods).map((method) => ({ name: method, rtype: 'promise' })),
    ],
  }))
  await page.addInitScript(startPhone, headers)
  await page.addInitScript({ path: bridge })

  return {
    opened,
    /** Delivers a push message while the app is in the foreground. */
    push: (message: { title: string; body: string }) =>
      page.evaluate((message) => window.receivePush(message), message),
    /** Simulates a tap on a push message that has this data for the app. */
    tapPush: (additionalData: object) =>
      page.evaluate((data) => window.tapPush({ notification: data }), { additionalData }),
  }
}

declare global {
  interface Window {
    askPhone(plugIn: string, method: string, options: Options): Promise<unknown>
    receivePush(message: object): void
    tapPush(event: object): void
    Capacitor: { fromNative(answer: object): void }
  }
}

/**
 * Defines the globals that the bridge script of the native shell needs. Runs in the page, before that script.
 */
function startPhone(PluginHeaders: object[]) {
  const androidBridge = {
    async postMessage(text: string) {
      const { options, ...call } = JSON.parse(text)
      if (call.methodName.endsWith('Listener')) return
      const data = await window.askPhone(call.pluginId, call.methodName, options)
      const error = { message: 'The phone refuses' }
      window.Capacitor.fromNative({ ...call, success: Boolean(data), data, error })
    },
  }
  // Simulate `cordova.exec` too, because the plug-in for push messages uses it instead of the bridge.
  const exec = (answer: (value?: unknown) => void, _: unknown, __: string, action: string) => {
    if (action === 'getPushSubscriptionId') answer('push-1')
    if (action === 'addForegroundLifecycleListener') window.receivePush = answer
    if (action === 'addNotificationClickListener') window.tapPush = answer
  }
  Object.assign(window, { Capacitor: { PluginHeaders }, androidBridge, cordova: { exec } })
}
