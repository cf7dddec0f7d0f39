import { expect, it, vi } from 'vitest'
import { changeDefaultHeaders, tenantHeaders } from '../http/tenant-headers'
import { Tracking } from './tracking'

it('reports a transition with the current tenant headers and without credentials', async () => {
  const send = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response())
  changeDefaultHeaders(tenantHeaders, { 'X-ORVN-Cavora': 'Demo', 'X-ORVN-Country': 'BE' })
  changeDefaultHeaders(tenantHeaders, { 'X-ORVN-Cavora': '', 'X-ORVN-Language': 'en' })
  await Tracking().track({ to: { name: 'app.news', params: { page: 1, inviteCode: 'secret' } } })

  const request = new Request(...send.mock.lastCall!)
  expect(await request.json()).toEqual({ to: { name: 'app.news', params: { page: 1 } } })
  expect(request.keepalive).toBe(true)
  expect(Object.fromEntries(request.headers)).toMatchObject({
    'x-orvn-cavora': 'demo',
    'x-orvn-country': 'be',
    'x-orvn-language': 'en',
  })
})
