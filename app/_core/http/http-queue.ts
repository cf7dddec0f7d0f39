import { ref } from 'vue'
import { announce } from '../kernel/events'
import { shortTimeout } from './timeout'
import type { HttpStep, Request } from './request'

declare module '../kernel/events' {
  interface AppEvents {
    'httpQueue:start': void
    'httpQueue:finish': void
  }
}

declare module './request' {
  interface RequestOptions {
    /** Stops counting the request as busy. */
    leaveQueue?: () => void
  }
}

/**
 * The app counts as busy for this long after the last response (ms), so that a burst of requests is one busy
 * period.
 */
const idleDelay = 500
let runningRequests = 0
let finishTimer: ReturnType<typeof setTimeout> | undefined

/** Whether the app is waiting for a response. */
export const isWaiting = ref(false)

/** Announces when the app begins to wait for services and when it has stopped. */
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

/** Counts a request as busy. Returns a function that stops counting it. */
export function enterQueue(request: Request) {
  if (request.ignoreHttpQueue) return
  clearTimeout(finishTimer)
  runningRequests++
  if (!isWaiting.value) {
    isWaiting.value = true
    announce('httpQueue:start')
  }

  let isCounted = true
  // Most GET requests are not started by the user. If a service doesn't respond, they must not block every
  // button.
  const timer = isRead(request) ? setTimeout(stopCounting, shortTimeout) : undefined
  return stopCounting

  function stopCounting() {
    clearTimeout(timer)
    if (!isCounted) return
    isCounted = false
    if (--runningRequests > 0) return
    finishTimer = setTimeout(() => {
      isWaiting.value = false
      announce('httpQueue:finish')
    }, idleDelay)
  }
}
