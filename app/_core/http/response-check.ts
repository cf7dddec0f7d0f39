import { reportFault } from '../reports/report-fault'
import { type HttpStep, InvalidResponseFailure } from './request'

/**
 * Checks the body of each successful response. A 200 may also come from something in between, such as the
 * log-in page of a hotel's network. An unexpected body fails here, before the app reads or caches it.
 */
export const responseCheck: HttpStep = {
  answer(answer) {
    const { status, data: body, request } = answer
    // Services confirm a write in many ways, but never with an HTML page.
    if (isPage(body)) throw new InvalidResponseFailure(kindOf(body), request)
    if (!request.expects) return answer

    // Treat a response with the status 204, which has no body, as an empty list.
    answer.data = request.expects(status === 204 ? [] : body, () =>
      reportFault(new Error(`Items that are no records came from ${request.url}`), 'answer'),
    )
    if (answer.data === undefined) throw new InvalidResponseFailure(kindOf(body), request)
    return answer
  },
}

/** Whether a body is an HTML page. XML is allowed, because file stores respond with it. */
const isPage = (body: unknown) => typeof body === 'string' && /^\s*<(?!\?xml)|<html/i.test(body)

/** Describes a body for the error message, without its contents: they may be personal. */
function kindOf(body: unknown) {
  if (body === null || body === '') return 'empty'
  if (isPage(body)) return 'page'
  return Array.isArray(body) ? 'list' : typeof body
}
