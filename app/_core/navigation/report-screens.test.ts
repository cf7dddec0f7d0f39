// @vitest-environment jsdom
import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { scope } from '../kernel/scope'
import { Analytics } from '../reports/analytics'
import { ErrorReports } from '../reports/error-reports'
import { endSession } from '../session/session-lifetime'
import { runEndScreens } from './end-screens.run'
import { runReportScreens } from './report-screens.run'
import { registerScreen, router } from './router'
import { Tracking } from './tracking'

/**
 * Returns a promise because `trackNavigation` chains `.catch` to the result.
 */
const track = vi.fn(async () => undefined)

// The listeners stay on the shared router, so they are added once. Adding them before each test
// would track a single transition several times.
beforeAll(() => {
  registerScreen({ name: 'app', url: '/:hubsSlug' })
  registerScreen({ name: 'app.news', url: '/news?page' })
  registerScreen({ name: 'app.authentication', url: '/authentication' })
  registerScreen({ name: 'app.authentication.signUp', url: '/sign-up?reference&email' })
  runReportScreens()
  runEndScreens()
})
beforeEach(() => {
  track.mockClear()
  Tracking.replace({ track } as never)
})

const go = (name: string, params: object) =>
  router.stateService.go(name, { hubsSlug: 'demo', ...params })

it("tracks the first screen of a visitor once the hub's settings allow it", async () => {
  // The hub has no settings yet, so `trackNavigation` waits for them and nothing is tracked at
  // first.
  scope.hub = { slug: 'demo' } as never
  await go('app.news', { page: '2' })
  expect(track).not.toHaveBeenCalled()
  Object.assign(scope.hub, { settings: { trackNavigation: true } })
  // `hubsSlug` is left out as a common parameter. `from` is absent because the state before the
  // first screen has no name.
  await expect
    .poll(() => track.mock.calls)
    .toEqual([[{ to: { name: 'app.news', params: { page: '2' } } }]])
})

it('tracks the first screen after the end of a session', async () => {
  scope.hub = { slug: 'demo', settings: { trackNavigation: true } } as never
  // The session ends before the transition, so the one that `currentSession` returns on success is
  // a new one and the visit still counts.
  endSession()
  await go('app.news', { page: '3' })
  await expect.poll(() => track.mock.calls).toHaveLength(1)
})

it('does not report the parameters of a sign-up screen', async () => {
  scope.hub = { slug: 'demo', settings: { trackNavigation: true } } as never
  const views: string[] = []
  // `push` returns the new length, which is at least 1, so each call reports that the beacon was
  // accepted.
  navigator.sendBeacon = (_, view) => Boolean(views.push(String(view)))
  Analytics().start()
  await go('app.authentication.signUp', { reference: 'secret-1', email: 'secret@example.org' })
  // Leaving the sign-up screen also covers it as `from`. The error metadata holds only the latest
  // transition, so there the screen appears in no other place.
  await go('app.news', {})

  for (const told of [views, track.mock.calls, ErrorReports().metadata]) {
    // Proves that the screen was reported at all. Otherwise the next check would also pass on
    // empty data.
    expect(JSON.stringify(told)).toMatch(/sign-?up/i)
    expect(JSON.stringify(told)).not.toContain('secret')
  }
})
