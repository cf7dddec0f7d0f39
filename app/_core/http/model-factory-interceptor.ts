import { formatPagination } from './pagination'
import type { HttpStep } from './request'

const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null

/** Adds the pagination to the data of REST models, and the path parameters of the URL to each record. */
export const ModelFactoryInterceptor: HttpStep = {
  answer(answer) {
    const { data, request, headers } = answer
    if (!request.isModelFactory || !isRecord(data)) return answer

    const pagination = headers.get('x-orvn-pagination')
    if (pagination) Object.assign(data, formatPagination(pagination))
    for (const record of Array.isArray(data) ? data : [data]) {
      if (isRecord(record)) Object.assign(record, request.pathParams)
    }
    return answer
  },
}
