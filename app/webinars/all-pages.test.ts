import { expect, it } from 'vitest'
import { useAllPages } from './all-pages'

const last = (...items: number[]) => Object.assign(items, { isLast: true })

it.each<[string, (number[] | undefined)[], number[]]>([
  ['that says so', [[1, 2], last(2, 3)], [1, 2, 3]],
  ['that is short', [[1, 2], [3]], [1, 2, 3]],
  ['that brings nothing new', [[1], [1]], [1]],
  ['that fails', [[1, 2], undefined], [1, 2]],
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
