// @vitest-environment jsdom
import { type Component, createApp, defineComponent, h } from 'vue'
import { expect, it } from 'vitest'
import { isRecursiveMarkup } from './recursive-markup'

it('stops rendering when markup contains itself, also through other markup', () => {
  const News: Component = defineComponent(
    ({ markup }: { markup: string }) => {
      const isOver = isRecursiveMarkup(markup)
      return () => (isOver ? '.' : [markup, h(News, { markup: markup === 'a' ? 'b' : 'a' })])
    },
    { props: { markup: { type: String, required: true } } },
  )
  const page = document.createElement('div')
  createApp(() => [h(News, { markup: 'a' }), h(News, { markup: 'a' })]).mount(page)
  expect(page.textContent).toBe('ab.ab.')
})
