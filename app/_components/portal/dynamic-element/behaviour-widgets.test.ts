// @vitest-environment jsdom
import { createApp, h, nextTick } from 'vue'
import { afterEach, expect, it, vi } from 'vitest'
import type { PageMarkup } from '@/_core/data/records/page-markup'
import { isWaiting } from '@/_core/http/http-queue'
import { announce } from '@/_core/kernel/events'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'
import DynamicElement from './dynamic-element.vue'

let app: ReturnType<typeof createApp>

async function show(html: string) {
  app = createApp(() => h(DynamicElement, { markup: html as PageMarkup }))
  app.mount(document.body.appendChild(document.createElement('div')))
  await vi.dynamicImportSettled()
}
afterEach(() => {
  app.unmount()
  document.body.replaceChildren()
})

const find = (selector: string) => document.querySelector<HTMLElement>(selector)!

it('a page can react to a tap outside an element by setting its own variables, but not the fields of `scope`', async () => {
  scope.language = 'en'
  await show(`
    <div document-close="taps = (taps || 0) + 1; left = isDocumentClose; language = 'xx'; constructor = 1">
      <b>Menu</b>
    </div>
    <p>{{ taps }} {{ left }} {{ language }}</p>`)

  for (const selector of ['b', 'p', 'p']) {
    find(selector).click()
    await pause(0)
  }
  expect(find('p').textContent).toBe('2 true en')
  expect(scope.language).toBe('en')
})

it('disables a button of a page while the app waits for its services', async () => {
  await show('<button disable-on-loading>Save</button>')
  for (const isBusy of [true, false]) {
    isWaiting.value = isBusy
    await nextTick()
    expect(find('button').matches(':disabled')).toBe(isBusy)
  }
})

it.each([
  ['has-scroll="true" active-click="true"', { scrolls: true, letsTaps: true }],
  ['has-scroll="true"', { scrolls: true, letsTaps: false }],
  ['has-scroll="false"', { scrolls: false, letsTaps: true }],
  ['has-scroll', { scrolls: false, letsTaps: true }],
])(
  'a <div %s> in a page scrolls only if has-scroll is "true", and then blocks taps unless active-click has a value: %j',
  async (attributes, { scrolls, letsTaps }) => {
    await show(`<div ${attributes}><b>Wide</b></div>`)
    const tapped = vi.fn()
    find('b').addEventListener('click', tapped)
    find('b').click()
    expect(tapped).toHaveBeenCalledTimes(Number(letsTaps))

    const frames = vi.spyOn(window, 'requestAnimationFrame').mockReturnValue(0)
    announce('event:hasScroll:scrollTo', { x: 40, y: 0 })
    expect(frames).toHaveBeenCalledTimes(Number(scrolls))
    frames.mockRestore()
  },
)
