import { afterEach, beforeEach } from 'vitest'
import { reply, type Reply } from '../http/reply.testing'
import type { Request } from '../http/request'
import { addressOf, transport } from '../http/transport'

/** Replaces the network in a test file. The mock responds with `answer`, and keeps the requests in `seen`. */
export function useService() {
  const { send } = transport
  const service = {
    answer: {} as Reply,
    seen: [] as Request[],
    /** The last request, such as "GET /qln/v1/course?page=0", and its body. */
    last(): [string, unknown] {
      const request = service.seen.at(-1)!
      const { pathname, search } = new URL(addressOf(request))
      return [`${request.method} ${pathname}${search}`, request.data]
    },
  }
  beforeEach(() => {
    Object.assign(service, { answer: { data: [{ id: 7 }] }, seen: [] })
    transport.send = async (request) => {
      service.seen.push(request)
      return reply(request, { ...service.answer, data: structuredClone(service.answer.data) })
    }
  })
  afterEach(() => {
    transport.send = send
  })
  return service
}
