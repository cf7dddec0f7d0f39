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

/** Announces when the app begins to wait for services and when it has stopped. */
export const HttpQueue: HttpStep = {
  request(request) {
    if (request.ignoreHttpQueue) return request
    if (underWay === 0 && !finish) announce('httpQueue:start')
    clearTimeout(finish)
    finish = undefined
    underWay++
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
    finish = undefined
    announce('httpQueue:finish')
  }, pause)
}
