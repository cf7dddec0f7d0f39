// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { currentWebClientAddress } from './web-client-address'

it('returns the URL of the current screen without credentials', () => {
  location.hash =
    '#/demo/be/en/events/talk?access_token=a1&language=nl&doBootstrap=true&inviteCode=c'
  expect(currentWebClientAddress()).toBe(
    'http://app.localhost:8100/demo/be/en/events/talk?language=nl',
  )
})
