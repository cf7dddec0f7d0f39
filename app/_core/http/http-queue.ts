import { ref } from 'vue'
import { announce } from '../kernel/events'
import { shortPatience } from './end-of-patience'
import type { HttpStep, Request } from './request'

declare module '../kernel/events' {
  interface AppEvents {
    'httpQueue:start': void
    'httpQueue:finish': void
  }
}

declare module './request' {
  interface RequestOptions {
    /** Call this when the request has ended, so that the app no longer counts as busy because of it. */
    leaveQueue?: () => void
  }
}

/**
 * The time in milliseconds for which the app still counts as busy after the last response. This way, several
 * requests in quick succession are one busy period.
 */
const pause = 500
let underWay = 0
let finish: ReturnType<typeof setTimeout> | undefined

/**
 * Whether the app is busy, which means that it waits for the response to a request. Buttons can be blocked
 * during that time.
 */
export const isWaiting = ref(false)

/**
 * Announces "httpQueue:start" when the app begins to wait for responses, and "httpQueue:finish" when it has
 * got all of them.
 */
export const HttpQueue: HttpStep = {
  request(request) {
    request.leaveQueue = enterQueue(request)
    return request
  },
  answer(answer) {
    answer.request.leaveQueue?.()
    return answer
  },
  failure: ({ request }) => request.leaveQueue?.(),
}

const isRead = ({ method }: Request) => method === 'GET'

/** Makes the app count as busy until the returned function is called. */
export function enterQueue(request: Request) {
  if (request.ignoreHttpQueue) return
  clearTimeout(finish)
  underWay++
  if (!isWaiting.value) {
    isWaiting.value = true
    announce('httpQueue:start')
  }

  let isInside = true
  // After a few seconds, don't count a GET request as busy any more. Most of these requests run in the
  // background, and a service that doesn't respond must not block every button.
  const alarm = isRead(request) ? setTimeout(leave, shortPatience) : undefined
  return leave

  function leave() {
    clearTimeout(alarm)
    if (!isInside) return
    isInside = false
    if (--underWay > 0) return
    finish = setTimeout(() => {
      isWaiting.value = false
      announce('httpQueue:finish')
    }, pause)
  }
}
