// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { scope } from '../kernel/scope'
import { restoreTenant, runStoreTenant } from './stored-tenant'

it('restores the settings of the hub, also if the connection was lost after the hub itself had loaded', () => {
  const hub = { id: 1, slug: 'demo' }
  Object.assign(scope, { initializatedAt: new Date(), courses: [] })
  scope.hub = { ...hub, settings: { enableChatFeature: true } }
  runStoreTenant()
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  document.dispatchEvent(new Event('visibilitychange'))

  scope.hub = { ...hub }
  expect(restoreTenant()).toBe(true)
  expect(scope.hub.settings).toMatchObject({ enableChatFeature: true })
})
