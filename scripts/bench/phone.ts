import { setTimeout as wait } from 'node:timers/promises'
import { localDeployment } from '../../settings/deployment.ts'
import { type Action, hashOf, quote } from './actions.ts'
import { openPage, type Send } from './devtools.ts'
import { instruments } from './in-page.ts'

export type Phone = Awaited<ReturnType<typeof openPhone>>

/** What a device keeps between two starts of the app. */
export type Stored = Record<string, string>

interface Start {
  /** Until the part is drawn, in ms. */
  screen: number
  /** JavaScript loaded until then, in KB as sent. */
  script: number
  /** What long tasks took beyond 50 ms each, in ms; also those of the moments after it. */
  blocking: number
}

export const emptyPage = '/empty'

/** A phone with the instruments of the scenes. Parts of the screen are named by selectors. */
export async function openPhone(send: Send, slowdown: number, stored: Stored) {
  const { inPage, slowDown, run, close } = await openPage(send, slowdown)
  const play = <T>(code: string) => run<T>(`(async () => { ${code} })()`)
  await inPage('Page.enable')

  /** The watch begins with the page: a busy one would answer a question late. */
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

  /** The longest of the page while the scene does something, in ms; 0 when none took over 50. */
  const longest = (kind: string) => async (during: () => Promise<unknown>) => {
    const begin = await run<number>('performance.now()')
    await during()
    return run<number>(`Math.max(0, ...bench.${kind}(${begin}))`)
  }

  return {
    close,
    /** Runs code in the page, and gives what it returns. */
    play,

    /** How long this browser takes for a page of one word, in ms. */
    startEmpty: () => load(emptyPage, 'p'),

    /** Starts the app at an address within the demo hub, and watches the moments after it too. */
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
     * For scenes that are not about the start: it is over, with all that the app fetches after it, and
     * so is what the scene has to prepare.
     */
    async open(path: string, part: string, preparation: Action = '') {
      await slowDown(1)
      await load(`/${hashOf(path)}`, part)
      await play(`${preparation}; await bench.fetched()`)
      await slowDown(slowdown)
    },

    /** From an action until a part is drawn, in ms. */
    show: (action: Action, part: string) =>
      play<number>(`
        const begin = performance.now()
        ${action};
        return (await bench.drawn(${quote(part)})) - begin`),

    /**
     * For each part, from the first answer whose address holds `request` until it is drawn, in ms. Of
     * several requests, the last to be answered counts.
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
    /** A frame waits for all tasks before it, and for its layout. */
    longestFrame: longest('longFrames'),

    /** What the page's scripts hold on to, in MB. */
    async memory() {
      await inPage('HeapProfiler.collectGarbage')
      const { usedSize } = await inPage<{ usedSize: number }>('Runtime.getHeapUsage')
      return usedSize / 1e6
    },
  }
}
