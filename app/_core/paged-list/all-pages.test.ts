import { expect, it } from 'vitest'
import { HttpFailure } from '../http/request'
import { readAllPages } from './all-pages'

it('loads all pages if the service does not say which one is the last', async () => {
  const pages = [[1, 2], [2, 3], [4]]
  const read = async (page: number) => (pages[page] ?? []).map((id) => ({ id }))
  const all = await readAllPages(read, ({ id }) => id)
  expect(all.map(({ id }) => id)).toEqual([1, 2, 3, 4])
})

it('ends at a page that the service refuses, but fails if a page cannot be loaded now', async () => {
  const read = (status: number) => async (page: number) => {
    if (page > 0) throw new HttpFailure('Refused', {} as never, status)
    return [{ id: 1 }]
  }
  const idOf = ({ id }: { id: number }) => id
  expect(await readAllPages(read(404), idOf)).toEqual([{ id: 1 }])
  await expect(readAllPages(read(500), idOf)).rejects.toThrow(HttpFailure)
})
