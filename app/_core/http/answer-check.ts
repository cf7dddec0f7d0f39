import { reportFault } from '../reports/report-fault'
import { type HttpStep, NonsenseFailure } from './request'

/**
 * A 200 may come from anybody on the way, such as the log-in page of a hotel's network. What a request
 * does not expect fails here, before anything reads or keeps it.
 */
export const answerCheck: HttpStep = {
  answer(answer) {
    const { status, data: body, request } = answer
    // Services say "done" in many ways, but never with a page.
    if (isPage(body)) throw new NonsenseFailure(kindOf(body), request)
    if (!request.expects) return answer

    // A service that has nothing to list may say just that.
    answer.data = request.expects(status === 204 ? [] : body, () =>
      reportFault(new Error(`Items that are no records came from ${request.url}`), 'answer'),
    )
    if (answer.data === undefined) throw new NonsenseFailure(kindOf(body), request)
    return answer
  },
}

/** File stores answer in XML. */
const isPage = (body: unknown) => typeof body === 'string' && /^\s*<(?!\?xml)|<html/i.test(body)

/** All that is told of a body: it may hold what is personal. */
function kindOf(body: unknown) {
  if (body === null || body === '') return 'empty'
  if (isPage(body)) return 'page'
  return Array.isArray(body) ? 'list' : typeof body
}
