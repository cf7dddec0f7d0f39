// @vitest-environment jsdom
import { createApp, h, nextTick, ref } from 'vue'
import { expect, it, vi } from 'vitest'
import { ENVIRONMENT } from '@/_core/config/environment'
import { registerScreen } from '@/_core/navigation/router'
import InternalLink from './internal-link.mobile.vue'

const device = vi.hoisted(() => ({ hasShell: false }))
vi.mock('@/_core/device/shell', () => ({ hasShell: () => device.hasShell }))

registerScreen({ name: 'news', url: '/news/:newsSlug' })

it.each([
  [true, true, `${ENVIRONMENT.api.clientUrl}/news/flu`],
  [true, false, '#/news/flu'],
  [false, true, '#/news/flu'],
])(
  'a link on a page to a screen (native shell: %s, new window: %s) has the URL %s',
  (hasShell, hasNewWindow, address) => {
    device.hasShell = hasShell
    const state = JSON.stringify({ name: 'news', parameters: { newsSlug: 'flu' }, hasNewWindow })
    const link = createApp(InternalLink, { state }).mount(document.createElement('div')).$el
    expect(link.getAttribute('href')).toBe(address)
    expect(link.target).toBe(hasNewWindow ? '_blank' : '')
  },
)

it('updates the URL of a link on a page when another widget has loaded the data for it', async () => {
  const slug = ref('')
  const state = () =>
    `{ "name": "${slug.value && 'news'}", "parameters": { "newsSlug": "${slug.value}" } }`
  const page = document.createElement('div')
  createApp(() => h(InternalLink, { state: state() })).mount(page)
  slug.value = 'flu'
  await nextTick()
  expect(page.querySelector('a')?.getAttribute('href')).toBe('#/news/flu')
})
