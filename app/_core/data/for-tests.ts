import { AxiosError, type AxiosResponse } from 'axios'
import { afterEach, beforeEach } from 'vitest'
import { http } from '../http/client'
import type { Request } from '../http/request'

/** In a test file: a service that answers what it is told to, and keeps what it was asked. */
export function useService() {
  const { adapter } = http.defaults
  const service = {
    answer: {} as Partial<AxiosResponse>,
    seen: [] as Request[],
    /** The last request, such as "GET /qln/v1/course?page=0", and its body. */
    last(): [string, unknown] {
      const { method = '', data, ...request } = service.seen.at(-1)!
      const { pathname, search } = new URL(http.getUri(request))
      return [`${method.toUpperCase()} ${pathname}${search}`, data && JSON.parse(data)]
    },
  }
  beforeEach(() => {
    Object.assign(service, { answer: { data: [{ id: 7 }] }, seen: [] })
    http.defaults.adapter = async (config) => {
      service.seen.push(config)
      const data = structuredClone(service.answer.data)
      const answer = { status: 200, statusText: '', headers: {}, config, ...service.answer, data }
      if (answer.status < 400) return answer
      throw new AxiosError('Refused', undefined, config, null, answer)
    }
  })
  afterEach(() => {
    http.defaults.adapter = adapter
  })
  return service
}
