// @vitest-environment jsdom
import { type Component, computed, createApp, h, nextTick, onMounted, ref, watch } from 'vue'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { resetServices } from '../kernel/service'
import { ErrorReports } from '../reports/error-reports'
import { ListRow } from './list-row'

const notify = vi.fn()
const passedOn = vi.fn()
const isBroken = ref(false)
const rest = ref('after')

function fail(): never {
  throw new Error('Broken')
}
const row = (setup: () => unknown): Component => ({ setup: () => (setup(), () => h('p', 'row')) })

function show(middle: () => ReturnType<typeof h>) {
  const page = document.createElement('div')
  const rows = () => [() => h('p', 'before '), middle, () => h('p', ` ${rest.value}`)]
  const app = createApp(() => rows().map((content) => h(ListRow, content)))
  app.config.errorHandler = passedOn
  app.config.warnHandler = () => undefined
  app.mount(page)
  onTestFinished(() => app.unmount())
  return page
}

beforeEach(() => {
  isBroken.value = false
  rest.value = 'after'
  ErrorReports.replace({ notify })
})
afterEach(() => {
  resetServices()
  vi.clearAllMocks()
})

it.each<[string, () => ReturnType<typeof h>]>([
  ['its own markup', () => h('p', fail())],
  ['the setup of a component', () => h(row(fail))],
  ['a mounted hook', () => h(row(() => onMounted(fail)))],
  ['a later render', () => h('p', isBroken.value ? fail() : 'row')],
  ['a watcher', () => h(row(() => watch(isBroken, fail)))],
  [
    'a computed value',
    () => {
      const text = computed(() => (isBroken.value ? fail() : 'row'))
      return h({ render: () => h('p', text.value) })
    },
  ],
])(
  'removes only the row of a list that fails in %s, and reports the error once',
  async (_, middle) => {
    const page = show(middle)
    isBroken.value = true
    await nextTick()
    rest.value = 'goes on'
    await nextTick()
    expect(page.textContent).toBe('before  goes on')
    expect(notify).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ context: 'row' }))
    expect(passedOn).not.toHaveBeenCalled()
  },
)

it('keeps the row of a list if its click handler fails', async () => {
  const page = show(() => h('button', { onClick: fail }, 'row'))
  page.querySelector('button')!.click()
  await nextTick()
  expect(page.textContent).toBe('before row after')
  expect(passedOn).toHaveBeenCalledOnce()
})
