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
    /** Call this when the request has ended, so that the app no longer counts as waiting for it. */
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

let backgroundTasks = 0

/**
 * Keeps GET requests from counting as busy until the task has ended. Use this for a task that the user has not
 * started, because the app's buttons are blocked while it is busy.
 */
export function inBackground<T>(task: Promise<T>): Promise<T> {
  backgroundTasks++
  return task.finally(() => backgroundTasks--)
}

/** Counts a request as busy. Returns a function that stops counting it. */
export function enterQueue(request: Request) {
  if (request.ignoreHttpQueue || (backgroundTasks > 0 && isRead(request))) return
  clearTimeout(finishTimer)
  runningRequests++
  if (!isWaiting.value) {
    isWaiting.value = true
    announce('httpQueue:start')
  }

  let isCounted = true
  // Stop counting a GET request as busy after a while, even without a response. While the app is busy, its
  // buttons are blocked, and the user has not started most GET requests.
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
