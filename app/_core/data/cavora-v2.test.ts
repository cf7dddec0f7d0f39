import { beforeEach, expect, it } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { changeDefaultHeaders, tenantHeaders } from '../http/tenant-headers'
import { HubsCoursesTimeExtension, HubsSettings } from './cavora-v2'

const platform = usePlatform()

beforeEach(() => {
  changeDefaultHeaders(tenantHeaders, {
    'X-ORVN-Cavora': 'demo',
    'X-ORVN-Country': 'be',
    'X-ORVN-Language': 'en',
  })
})

it('reads the settings of the hub', async () => {
  const settings = await HubsSettings.query({ hubsSlug: 'demo' })
  expect([...settings]).toMatchObject(platform.records.hubSettings)
  expect(platform.requests[0]?.path).toBe('/qln/v2/hubs/demo/settings/')
})

it('asks for more time in a course, and sees the request afterwards', async () => {
  await platform.signIn()
  const course = { hubsSlug: 'demo', hubsCoursesSlug: 'medication-safety' }
  const request = HubsCoursesTimeExtension.create({ ...course, reason: 'Illness' })

  const saving = request.save()
  expect(request.$pending).toBe(true)
  expect(await saving).toMatchObject({ ...course, reason: 'Illness', status: 'PENDING' })
  expect(request.$pending).toBe(false)
  expect(platform.requests[0]).toMatchObject({ method: 'POST', body: [{ reason: 'Illness' }] })
  expect(await HubsCoursesTimeExtension.query(course)).toHaveLength(1)
})
