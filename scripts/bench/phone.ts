import { setTimeout as wait } from 'node:timers/promises'
import { localDeployment } from '../../settings/deployment.ts'
import { type Action, hashOf, quote } from './actions.ts'
import { openPage, type Send } from './devtools.ts'
import { instruments } from './in-page.ts'

export type Phone = Awaited<ReturnType<typeof openPhone>>

/** The content of the local storage, which a phone keeps between two starts of the app. */
export type Stored = Record<string, string>

interface Start {
  /**
   * The time in ms from the start of the app until the part of the screen that the benchmark waits for is
   * visible.
   */
  screen: number
  /**
   * The compressed size in KB of the JavaScript that the app loads until the part of the screen that the
   * benchmark waits for is visible.
   */
  script: number
  /**
   * The time in ms during which the app could not react to the user: of each task that takes more than 50 ms,
   * the part beyond 50 ms.
   */
  blocking: number
}

export const emptyPage = '/empty'

/**
 * Opens a simulated phone with functions that measure the app. Their parameter `part` is the CSS selector of
 * a part of the screen.
 */
export async function openPhone(send: Send, slowdown: number, stored: Stored) {
  const { inPage, slowDown, run, close } = await openPage(send, slowdown)
  const play = <T>(code: string) => run<T>(`(async () => { ${code} })()`)
  await inPage('Page.enable')

  /**
   * Loads a URL, and returns the time at which a part of the screen was visible. The page measures the time
   * itself, because a busy page would respond late to a question from outside.
   */
  async function load(address: string, part: string) {
    const source = `if (window === top) {
      ${instruments}
      Object.assign(localStorage, ${quote(stored)})
      bench.started = bench.drawn(${quote(part)})
    }`
    await inPage('Page.addScriptToEvaluateOnNewDocument', { source })
    await inPage('Page.navigate', { url: localDeployment.CAVORA_CLIENT_HOST + address })
    return run<number>('bench.started')
  }

  /** Returns how long the longest task or frame of an action took, in ms, or 0 if none exceeded 50 ms. */
  const longest = (kind: string) => async (during: () => Promise<unknown>) => {
    const begin = await run<number>('performance.now()')
    await during()
    return run<number>(`Math.max(0, ...bench.${kind}(${begin}))`)
  }

  return {
    close,
    /** Runs code in the page, and returns its result. */
    play,

    /** Returns the time in ms that the browser needs to show an almost empty page. */
    startEmpty: () => load(emptyPage, 'p'),

    /**
     * Starts the app with a screen of the demo hub, and measures this start. Continues for 2.5 seconds after
     * the screen is visible.
     */
    async start(path: string, part: string): Promise<Start> {
      const screen = await load(`/${hashOf(path)}`, part)
      await wait(2500)
      return play(`
        const sum = (numbers) => numbers.reduce((sum, number) => sum + number, 0)
        const scripts = performance.getEntriesByType('resource')
          .filter(({ name, responseEnd }) => name.endsWith('.js') && responseEnd <= ${screen})
        return {
          screen: ${screen},
          script: sum(scripts.map(({ encodedBodySize }) => encodedBodySize)) / 1000,
          blocking: sum(bench.longTasks(0).map((duration) => duration - 50)),
        }`)
    },

    /**
     * Opens the app for measurements that do not include its start. Waits until the app has loaded all its
     * files and the action `preparation` is done.
     */
    async open(path: string, part: string, preparation: Action = '') {
      await slowDown(1)
      await load(`/${hashOf(path)}`, part)
      await play(`${preparation}; await bench.fetched()`)
      await slowDown(slowdown)
    },

    /** Returns the time from an action until a part of the screen is visible, in ms. */
    show: (action: Action, part: string) =>
      play<number>(`
        const begin = performance.now()
        ${action};
        return (await bench.drawn(${quote(part)})) - begin`),

    /**
     * Performs an action that sends a request. Returns for each part of the screen the time in ms from the
     * response until the part is visible. `request` is a piece of the request's URL. If there are several,
     * the time starts with the last response.
     */
    fromAnswer: <Parts extends string[]>(
      request: string | string[],
      action: Action,
      ...parts: Parts
    ) =>
      play<{ [Index in keyof Parts]: number }>(`
        const begin = performance.now()
        ${action};
        const moments = await Promise.all(${quote(parts)}.map(bench.drawn))
        const asked = performance.getEntriesByType('resource').filter(({ startTime }) => startTime >= begin)
        const answers = ${quote([request].flat())}.map((part) => {
          const at = asked.findIndex(({ name }) => name.includes(part))
          const answer = at < 0 ? Infinity : asked.splice(at, 1)[0].responseEnd
          if (answer <= Math.min(...moments)) return answer
          throw new Error('Drawn without an answer from ' + part)
        })
        return moments.map((moment) => moment - Math.max(...answers))`),

    longestTask: longest('longTasks'),
    /**
     * Returns the duration in ms of the longest frame during an action. In contrast to `longestTask`, this
     * includes all tasks before the frame, and its layout.
     */
    longestFrame: longest('longFrames'),

    /** Returns the memory that the page's scripts use, in MB. */
    async memory() {
      await inPage('HeapProfiler.collectGarbage')
      const { usedSize } = await inPage<{ usedSize: number }>('Runtime.getHeapUsage')
      return usedSize / 1e6
    },
  }
}
