// @vitest-environment jsdom
import { createApp, h } from 'vue'
import { expect, it } from 'vitest'
import SeenOnce from './seen-once.vue'
import { mockIntersectionObserver } from './intersection-observer.testing'

const settle = () => new Promise((resolve) => setTimeout(resolve))

it('reserves space for rows, renders each when first in view, and then stops observing it', async () => {
  let inView = 'a'
  const sight = mockIntersectionObserver(({ id }) => id === inView)
  const page = document.createElement('div')
  const app = createApp(() =>
    ['a', 'b', 'c'].map((id) => h(SeenOnce, { id, estimatedHeight: '20rem' }, () => id)),
  )
  app.mount(page)
  const rows = () =>
    [...page.querySelectorAll('div')].map((row) => row.textContent + row.style.minHeight)
  const watched = () => sight.observers.map(({ elements }) => [...elements].map(({ id }) => id))

  await settle()
  expect(rows()).toEqual(['a', '20rem', '20rem'])

  inView = 'c'
  sight.look()
  await settle()
  expect(rows()).toEqual(['a', '20rem', 'c'])
  expect(watched()).toEqual([['b']])

  app.unmount()
  expect(watched()).toEqual([[]])
})
