// @vitest-environment jsdom
import { createApp, h } from 'vue'
import { afterEach, beforeAll, expect, it, vi } from 'vitest'
import type { PageMarkup } from '@/_core/data/records/page-markup'
import DynamicElement from './dynamic-element.vue'
import { widgets } from './widgets'

let app: ReturnType<typeof createApp>

function show(html?: string | null) {
  const markup = html as PageMarkup
  app = createApp(() => h(DynamicElement, { markup }))
  app.mount(document.body.appendChild(document.createElement('div')))
}
afterEach(() => {
  app.unmount()
  document.body.replaceChildren()
})

const seen: string[] = []
beforeAll(() => {
  vi.stubGlobal('CSS', { escape: (text: string) => text })
  Element.prototype.scrollIntoView = function () {
    seen.push(this.id)
  }
})

it.each([
  ['/demo/be/en/news?page=2', '#/demo/be/en/news?page=2', []],
  ['faq', '#/demo/be/en/pages/faq', []],
  ['#part', '#/demo/be/en/pages/about', ['user-content-part']],
  ['#', '#/demo/be/en/pages/about', []],
  ['', '#/demo/be/en/pages/about', []],
])(
  'a tap on a link to "%s" in a page leads to the URL %s and scrolls to the elements %j',
  (href, address, places) => {
    location.hash = '/demo/be/en/pages/about'
    seen.length = 0
    show(`<a href="${href}"><b>a</b></a><p id="part"></p>`)
    document.querySelector('b')!.click()
    expect(location.hash).toBe(address)
    expect(seen).toEqual(places)
  },
)

it('stops the videos of a page when the page is removed', () => {
  const { pause, load } = HTMLMediaElement.prototype
  const stopped = vi.fn()
  Object.assign(HTMLMediaElement.prototype, { pause: stopped, load: stopped })
  show('<video src="https://x.org/a.mp4" controls=""><source src="https://x.org/b.mp4"></video>')
  const video = document.querySelector('video')!
  app.unmount()
  expect(stopped).toHaveBeenCalledTimes(2)
  expect(video.outerHTML).toBe('<video controls=""></video>')
  Object.assign(HTMLMediaElement.prototype, { pause, load })
})

it.each([undefined, null])('shows nothing for a page whose text is %s', (html) => {
  show(html)
  expect(document.querySelector('.server-markup')!.textContent).toBe('')
})

it('pages cannot use the widget `dynamic-element`, because they could pass it HTML written by a member', () => {
  expect(widgets).toHaveProperty('video-player')
  expect(widgets).not.toHaveProperty('dynamic-element')
})
