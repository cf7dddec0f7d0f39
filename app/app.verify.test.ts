// @vitest-environment jsdom
import { createApp } from 'vue'
import { beforeAll, expect, it, vi } from 'vitest'
import { startFeatures } from '@/_core/feature'
import { tenantHeaders } from '@/_core/http/tenant-headers'
import { currentScreen } from '@/_core/navigation/router'
import { UiView } from '@/_core/navigation/ui-view'
import { fetchViewsOf } from '@/_core/navigation/views.testing'
import { shownBanners } from '@/_core/ui/feedback-notifications/feedback-notifications.testing'
import { usePlatform } from '../platform/for-unit-tests'
import { features } from './app'
import { useStart } from './main/start'
import { verify } from './verify/verify.feature'

const platform = usePlatform()
const page = document.body.appendChild(document.createElement('div'))
let start: ReturnType<typeof useStart>

beforeAll(async () => {
  vi.stubGlobal('matchMedia', () => ({ matches: false, addEventListener() {} }))
  startFeatures([...features, verify])
  start = useStart()
  createApp(UiView).mount(page)
  await fetchViewsOf('verify.home', 'verify.read')
})

async function open(address: string, screen: string) {
  // Remove the headers that name the hub: the certificate check must work before any hub has been loaded.
  for (const name of Object.keys(tenantHeaders)) Reflect.deleteProperty(tenantHeaders, name)
  history.replaceState(null, '', `#${address}`)
  await start.open()
  await expect.poll(() => currentScreen.value.name).toBe(screen)
}

it('shows a certificate without loading the hub', async () => {
  await open('/verify/RA-2041-DEMENTIA', 'verify.read')
  await expect.poll(() => page.querySelector('img')?.src).toContain('/files/v2/700/view?height=80')
  expect(page.textContent).toContain('Issued by:Ravelinde Academy vzw')
  expect(page.querySelector('a')?.hash).toBe('#/demo/ww/en/course/living-with-dementia')
  expect(location.hash).toBe('#/verify/RA-2041-DEMENTIA')
  expect(platform.requestsTo('GET /qln/v1/instance')).toEqual([])
})

it.each([404, 500] as const)(
  'returns to the form of the certificate check if the service responds with status %i',
  async (status) => {
    if (status === 500) platform.answer('GET /qln/v2/certificates/:identifier', { status })
    await open(`/verify/${status}`, 'verify.home')
    await expect.poll(shownBanners).toContain(`FEEDBACK_CERTIFICATE_VALIDATION_${status}`)
    await expect.poll(() => location.hash).toBe('#/verify')
    await expect.poll(() => page.querySelector('img')?.src).toContain('orvane-cavora-logo.svg')
  },
)
