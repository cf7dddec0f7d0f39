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
    /** Takes the request out of the busy ones. */
    leaveQueue?: () => void
  }
}

/** Bursts of requests count as one busy time. */
const pause = 500
let underWay = 0
let finish: ReturnType<typeof setTimeout> | undefined

/** Whether the app waits for its services. */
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

/** Counts a request as busy until it leaves: gives what does that. */
export function enterQueue(request: Request) {
  if (request.ignoreHttpQueue) return
  clearTimeout(finish)
  underWay++
  if (!isWaiting.value) {
    isWaiting.value = true
    announce('httpQueue:start')
  }

  let isInside = true
  // Most reads are not the user's own: a service that keeps silent must not hold up every button.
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
