import { reportFault } from '../reports/report-fault'
import { type HttpStep, NonsenseFailure } from './request'

/**
 * Checks the body of each successful response before the app uses or caches it. A response with the status
 * 200 doesn't always come from the service: a hotel's network, for example, may respond with its log-in page.
 * The request then fails.
 */
export const answerCheck: HttpStep = {
  answer(answer) {
    const { status, data: body, request } = answer
    // Reject HTML pages even if the request doesn't say what it expects. Services confirm a write in many
    // formats, but never with a page.
    if (isPage(body)) throw new NonsenseFailure(kindOf(body), request)
    if (!request.expects) return answer

    // Treat a response without content (204) as an empty list.
    answer.data = request.expects(status === 204 ? [] : body, () =>
      reportFault(new Error(`Items that are no records came from ${request.url}`), 'answer'),
    )
    if (answer.data === undefined) throw new NonsenseFailure(kindOf(body), request)
    return answer
  },
}

/**
 * Whether a response body is an HTML page. XML documents are not counted as pages, because file stores
 * respond with them.
 */
const isPage = (body: unknown) => typeof body === 'string' && /^\s*<(?!\?xml)|<html/i.test(body)

/**
 * Describes an unexpected response body for the error report, for example as "list" or "page". The content
 * itself is left out, because it may contain personal data.
 */
function kindOf(body: unknown) {
  if (body === null || body === '') return 'empty'
  if (isPage(body)) return 'page'
  return Array.isArray(body) ? 'list' : typeof body
}
