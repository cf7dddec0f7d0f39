import { expect, it } from 'vitest'
import { readAllPages } from './all-pages'

it('loads all pages if the service does not say which one is the last', async () => {
  const pages = [[1, 2], [2, 3], [4]]
  const read = async (page: number) => (pages[page] ?? []).map((id) => ({ id }))
  const all = await readAllPages(read, ({ id }) => id)
  expect(all.map(({ id }) => id)).toEqual([1, 2, 3, 4])
})
