import type { RawParams } from '@uirouter/core'

const wholeNumber = (text: unknown) => (/^\d{1,9}$/.test(String(text)) ? Number(text) : undefined)

/**
 * Reads the search text, the page number and the page size of the list of participants from the URL. Ignores
 * invalid numbers, since users can edit URLs.
 */
export const listQuery = ({ q, limit, page }: RawParams) => ({
  q: q ? String(q) : undefined,
  limit: wholeNumber(limit) || undefined,
  page: wholeNumber(page),
})
