// @vitest-environment jsdom
import { type Component, createApp, defineComponent, h } from 'vue'
import { afterEach, expect, it, onTestFinished, vi } from 'vitest'
import { APP } from '@/_core/config/app'
import { useService } from '@/_core/data/for-tests'
import { scope } from '@/_core/kernel/scope'
import { resetServices } from '@/_core/kernel/service'
import { ErrorReports } from '@/_core/reports/error-reports'
import CavoraFooter from '../cavora-footer/cavora-footer.mobile.vue'
import '../cavora-footer/remote-footer'
import { loadView } from './load-view'

vi.mock('../cavora-links/cavora-links.mobile.vue', () => ({ default: () => null }))

const service = useService()
afterEach(resetServices)

const pageOf = (content: string, status = 'PUBLISHED') => ({
  data: { id: 1, status, content: { content } },
})

/** Mounts a component and returns a function that reads its text. */
function show(view: Component, inputs = {}) {
  const page = document.createElement('div')
  const app = createApp(() => h(view, inputs))
  app.mount(page)
  onTestFinished(() => app.unmount())
  return () => page.textContent
}

it.each([
  ['web', pageOf('Ours'), 'Ours', 1],
  ['web', pageOf('Ours, <cavora-footer></cavora-footer>'), 'Ours, Call us', 1],
  ['web', pageOf('Ours', 'DRAFT'), 'Call us', 1],
  ['web', { status: 404 }, 'Call us', 1],
  ['mobile', pageOf('Ours'), 'Call us', 0],
])(
  'the footer on the web is the page of the hub, or else that of the app ("Call us"): on the platform "%s", with the response %j, it shows "%s"',
  async (platform, answer, text, requests) => {
    APP.platform = platform
    scope.hub = { id: 1, slug: 'demo', content: { support: 'Call us' } }
    service.answer = answer

    for (const _footer of ['first', 'second']) {
      await expect.poll(show(CavoraFooter)).toBe(text)
    }
    expect(service.seen).toHaveLength(requests)
  },
)

const Packaged = defineComponent(
  ({ name }: { name: string }) =>
    () =>
      `Dear ${name}`,
  { props: { name: { type: String, required: true } } },
)

it.each([
  [pageOf('Hello {{ name }}'), 'Hello Ann', 0],
  [{ data: { content: {} } }, 'Dear Ann', 0],
  [{ status: 404 }, 'Dear Ann', 0],
  [{ status: 500 }, 'Dear Ann', 1],
])(
  'a widget shows the page that the hub has made for it, or else the view of the app ("Dear Ann"): with the response %j, it shows "%s"',
  async (answer, text, reports) => {
    const notify = vi.fn()
    ErrorReports.replace({ notify })
    service.answer = answer

    const view = await loadView(['https://example.org/page', async () => ({ default: Packaged })])
    expect(show(view.default, { name: 'Ann' })()).toBe(text)
    expect(notify).toHaveBeenCalledTimes(reports)
  },
)
