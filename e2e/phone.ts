import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'

const { resolve } = createRequire(import.meta.url)
const bridge = resolve('@capacitor/android/capacitor/src/main/assets/native-bridge.js')

type Options = Record<string, string>
type PlugIn = Record<string, (options: Options) => unknown>

const succeed = () => undefined

/** Makes a plug-in reject a call. */
function refuse(code: string, message: string): never {
  throw Object.assign(new Error(message), { code })
}
/** Rejects the settings of the keyboard that only iOS supports. */
const refuseOnAndroid = () => refuse('UNIMPLEMENTED', 'not implemented')

/**
 * Runs the page as in the native shell on Android. The shell's bridge script is real, and the plug-ins behind
 * it are simulated. As on a phone, they reject calls for files that are missing.
 */
export async function usePhone(page: Page) {
  const files = new Set<string>()
  const opened: Options[] = []
  /** The state of the phone at the push service. */
  const registration = { isSubscribed: true, tags: {} as Options }

  const at = ({ path }: Options) => ({ uri: `file:///data/${path}` })
  function find(options: Options) {
    const { uri } = at(options)
    return files.has(uri) ? { uri } : refuse('OS-PLUG-FILE-0008', `${uri} does not exist`)
  }

  const plugIns: Record<string, PlugIn> = {
    App: { exitApp: succeed },
    Clipboard: { read: () => refuse('', 'There is no data on the clipboard'), write: succeed },
    Device: {
      getId: () => ({ identifier: 'device-1' }),
      getInfo: () => ({ model: 'Phone', manufacturer: 'Maker', osVersion: '16', isVirtual: false }),
    },
    FileOpener: {
      open(options) {
        if (!files.has(options.filePath!)) refuse('9', 'File not found')
        opened.push(options)
      },
    },
    FileTransfer: { downloadFile: ({ path }) => files.add(path!) && { path } },
    Filesystem: {
      deleteFile: (options) => void files.delete(find(options).uri),
      getUri: at,
      mkdir: succeed,
      rename({ from, to }) {
        files.delete(find({ path: from! }).uri)
        files.add(at({ path: to! }).uri)
      },
      stat: find,
    },
    KeepAwake: { allowSleep: succeed, keepAwake: succeed },
    Keyboard: { setAccessoryBarVisible: refuseOnAndroid, setResizeMode: refuseOnAndroid },
    LocalNotifications: {
      removeAllDeliveredNotifications: succeed,
      removeDeliveredNotifications: succeed,
    },
    Network: { getStatus: () => ({ connected: true, connectionType: 'wifi' }) },
    SplashScreen: { hide: succeed },
    StatusBar: { hide: succeed, setOverlaysWebView: succeed, show: succeed },
  }
  await page.exposeFunction('askPhone', (plugIn: string, method: string, options: Options) => {
    try {
      return { success: true, data: plugIns[plugIn]![method]!(options) }
    } catch (error) {
      const { code, message } = error as Error & { code: string }
      return { success: false, error: { code, message } }
    }
  })

  /** The actions of the plug-in for push messages. It has no answer for those that return undefined. */
  const pushActions: Record<string, (...options: never[]) => unknown> = {
    addTags: (tags: Options) => void Object.assign(registration.tags, tags),
    getPermissionInternal: () => true,
    getPushSubscriptionId: () => 'push-1',
    optInPushSubscription: () => void (registration.isSubscribed = true),
    optOutPushSubscription: () => void (registration.isSubscribed = false),
    removeTags: (name: string) => void delete registration.tags[name],
    requestPermission: () => true,
  }
  await page.exposeFunction('askPushPlugIn', (action: string, options: never[] = []) =>
    pushActions[action]?.(...options),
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
    registration,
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
    askPhone(plugIn: string, method: string, options: Options): Promise<object>
    askPushPlugIn(action: string, options?: unknown[]): Promise<unknown>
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
      window.Capacitor.fromNative({ ...call, ...data })
    },
  }
  // Simulate `cordova.exec` too, because the plug-in for push messages uses it instead of the bridge.
  async function exec(
    answer: (value: unknown) => void,
    _onError: unknown,
    _plugIn: string,
    action: string,
    options?: unknown[],
  ) {
    if (action === 'addForegroundLifecycleListener') window.receivePush = answer
    if (action === 'addNotificationClickListener') window.tapPush = answer
    const value = await window.askPushPlugIn(action, options)
    if (value !== undefined) answer(value)
  }
  Object.assign(window, { Capacitor: { PluginHeaders }, androidBridge, cordova: { exec } })
}
