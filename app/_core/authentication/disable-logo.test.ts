// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { registerScreen, router } from '../navigation/router'
import { isLogoDisabled, runDisableLogo } from './disable-logo'

it('marks the logo of the sign-in screens as disabled until a screen opens without the disableLogo parameter', async () => {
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
