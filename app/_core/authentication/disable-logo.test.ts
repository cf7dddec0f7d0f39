// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { registerScreen, router } from '../navigation/router'
import { isLogoDisabled, runDisableLogo } from './disable-logo'

it('keeps the wish of an address only for screens that have the parameter', async () => {
  registerScreen({ name: 'embedded', url: '/embedded?disableLogo' })
  registerScreen({ name: 'plain', url: '/plain' })
  location.hash = '/embedded?disableLogo=true'
  runDisableLogo()
  expect(isLogoDisabled()).toBe(true)

  await router.stateService.go('embedded', { disableLogo: 'true' })
  expect(isLogoDisabled()).toBe(true)
  await router.stateService.go('plain')
  expect(isLogoDisabled()).toBe(false)
})
