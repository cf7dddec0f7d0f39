import { ref } from 'vue'
import { announce } from '../kernel/events'
import type { HttpStep } from './request'

declare module '../kernel/events' {
  interface AppEvents {
    'httpQueue:start': void
    'httpQueue:finish': void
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
    if (request.ignoreHttpQueue) return request
    clearTimeout(finish)
    underWay++
    if (!isWaiting.value) {
      isWaiting.value = true
      announce('httpQueue:start')
    }
    return request
  },
  answer(answer) {
    settle(answer.config)
    return answer
  },
  failure({ request }) {
    settle(request)
  },
}

function settle({ ignoreHttpQueue }: { ignoreHttpQueue?: boolean }) {
  if (ignoreHttpQueue || --underWay > 0) return
  finish = setTimeout(() => {
    isWaiting.value = false
    announce('httpQueue:finish')
  }, pause)
}
