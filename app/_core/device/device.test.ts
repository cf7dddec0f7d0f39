// @vitest-environment jsdom
import { afterEach, describe, expect, it, vi } from 'vitest'
import { readDeepLink } from '../authentication/itsme/deep-links.run'
import { resetServices } from '../kernel/service'
import { AppPlatform } from './app-platform'
import { Connection } from './connection'

const device = vi.hoisted(() => ({ hasShell: false, connectionType: 'wifi' }))

vi.mock('./shell', () => ({ hasShell: () => device.hasShell }))
vi.mock('@capacitor/network', () => ({
  Network: { addListener: async () => undefined, getStatus: async () => device },
}))

afterEach(() => {
  resetServices()
  vi.restoreAllMocks()
})

describe('the connection', () => {
  it.each([
    // shell, connection type, the web view's flag, expected
    [true, 'wifi', false, true],
    [true, 'unknown', false, true],
    [true, 'none', false, false],
    [true, 'none', true, true],
    [false, 'wifi', false, false],
    [false, 'wifi', true, true],
  ])(
    'in the shell %s, type %s, web view on line %s: %s',
    async (hasShell, type, flag, expected) => {
      Object.assign(device, { hasShell, connectionType: type })
      vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(flag)
      Connection()
      await vi.dynamicImportSettled()
      expect(Connection().isOnline()).toBe(expected)
    },
  )

  it('sends a user who is off line to the error screen', async () => {
    device.hasShell = false
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
    await expect(Connection().resolveIsOnline()).rejects.toEqual({
      error: 'OFFLINE',
      redirectTo: 'app.errors.home',
      params: { errorId: 'state-offline' },
    })
  })
})

it('gives the back key to the action with the highest priority only', () => {
  device.hasShell = false
  const pressed: string[] = []
  const { registerBackButtonAction } = AppPlatform()
  const press = () => document.dispatchEvent(new Event('backbutton'))

  const leaveScreen = registerBackButtonAction(() => pressed.push('screen'), 101)
  registerBackButtonAction(() => pressed.push('app'), 100)
  press()
  leaveScreen()
  press()
  expect(pressed).toEqual(['screen', 'app'])
})

describe('deep links', () => {
  it.each([
    'zolvadi://demo/be/en/authentication/itsme?code=c1&state=x',
    'https://app.test/demo/be/en/authentication/itsme/?code=c1&state=x#top',
  ])('open the return of the identity provider: %s', (address) => {
    expect(readDeepLink(address)).toEqual({
      state: 'app.authentication.itsme.home',
      params: {
        hubsSlug: 'demo',
        countriesSlug: 'be',
        languagesSlug: 'en',
        code: 'c1',
        state: 'x',
      },
    })
  })

  it.each(['https://app.test/demo/be/en/news/authentication', 'zolvadi://'])(
    'ignore %s',
    (address) => {
      expect(readDeepLink(address)).toBeUndefined()
    },
  )
})
