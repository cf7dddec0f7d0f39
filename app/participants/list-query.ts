import type { RawParams } from '@uirouter/core'

const wholeNumber = (text: unknown) => (/^\d{1,9}$/.test(String(text)) ? Number(text) : undefined)

/** What the address of the list asks for. Anybody can type one: what is no number is left out. */
export const listQuery = ({ q, limit, page }: RawParams) => ({
  q: q ? String(q) : undefined,
  limit: wholeNumber(limit) || undefined,
  page: wholeNumber(page),
})
