// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { useEventScreen } from '../events.testing'
import { CavoraWebinarsRegistrationComponentController } from './cavora-webinars-registration.controller'

const { platform, show } = useEventScreen()

it.each([
  ['offers no retry if the webinar was deleted', 404, false],
  ['offers a retry if the webinar cannot be loaded now', 500, true],
] as const)('the registration form %s', async (_, status, hasFailed) => {
  platform.answer('GET /social/v1/webinars/:webinar', { status })
  const vm = show(() => CavoraWebinarsRegistrationComponentController('deleted'))
  await expect.poll(() => vm.isLoading).toBe(false)
  expect(vm.hasFailed).toBe(hasFailed)
})
