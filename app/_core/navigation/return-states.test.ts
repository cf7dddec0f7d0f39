// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { ErrorReports } from '../reports/error-reports'
import { Authentication } from '../session/authentication'
import type { ReturnState } from '../session/session-token'
import { runReturnStates } from './return-states.run'
import { registerScreen } from './router'

// The default of `hubsSlug` lets the check build a URL from `courseSlug` alone, as it inherits no
// parameters.
registerScreen({ name: 'app', abstract: true, url: '/:hubsSlug', params: { hubsSlug: 'demo' } })
registerScreen({ name: 'app.course', url: '/course/:courseSlug' })
runReturnStates()

// Only the first state is valid. The second lacks `courseSlug`, the third is not registered, and
// the fourth is abstract.
it.each<[ReturnState, string, number]>([
  [['app.course', { courseSlug: 'first-aid' }], 'app.course', 0],
  [['app.course', {}], 'app.feed.list', 1],
  [['app.nowhere'], 'app.feed.list', 1],
  [['app'], 'app.feed.list', 1],
])('with the return state %j, the screen %s opens after a sign-in', (state, screen, reports) => {
  const notify = vi.fn()
  ErrorReports.replace({ notify })
  Authentication().setReturnState('inState', state)
  // The fallback is stored through the same setter, but the listener skips it. It therefore needs
  // no registration here and causes no second report.
  expect(Authentication().getReturnState('inState')?.[0]).toBe(screen)
  expect(notify).toHaveBeenCalledTimes(reports)
})
