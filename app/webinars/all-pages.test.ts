import { expect, it } from 'vitest'
import { useAllPages } from './all-pages'

const last = (...items: number[]) => Object.assign(items, { isLast: true })

it.each<[string, (number[] | undefined)[], number[]]>([
  ['that is marked as the last', [[1, 2], last(2, 3)], [1, 2, 3]],
  ['that is shorter than the one before', [[1, 2], [3]], [1, 2, 3]],
  ['without new items', [[1], [1]], [1]],
  ['that cannot be loaded', [[1, 2], undefined], [1, 2]],
])('stops loading a list at a page %s, and removes duplicates', async (_, pages, expected) => {
  const asked: number[] = []
  async function read(page: number) {
    asked.push(page)
    return pages[page] ?? Promise.reject(new Error('down'))
  }
  const list = useAllPages(read, (item) => item, [2, 9])
  await list.load()
  expect([list.items.value, asked]).toEqual([expected, [0, 1]])
})
