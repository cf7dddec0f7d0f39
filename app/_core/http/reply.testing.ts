import { HttpFailure, type HttpResponse, type Request } from './request'

export interface Reply {
  /** The status of the response. Use 0 to simulate a service that can't be reached. */
  status?: number
  headers?: Record<string, string>
  data?: unknown
}

/**
 * Creates the mocked response to a request. Use it in a test like this: `transport.send = async (request) =>
 * reply(request, { data })`.
 */
export function reply(request: Request, { status = 200, headers, data }: Reply): HttpResponse {
  if (status >= 200 && status < 400) return { status, headers: new Headers(headers), data, request }
  throw new HttpFailure(`${status}`, request, status || undefined, data)
}
