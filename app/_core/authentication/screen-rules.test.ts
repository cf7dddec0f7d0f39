// @vitest-environment jsdom
import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { HttpFailure } from '../http/request'
import { scope } from '../kernel/scope'
import { bounce } from '../navigation/bounce'
import { runFollowScreens } from '../navigation/follow-screens.run'
import { currentScreen, type EntryGuard, registerScreen, router } from '../navigation/router'
import { Authentication } from '../session/authentication'
import { Data } from '../tenant/data'
import { syncAppFrame } from '../ui/app-frame.run'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { AuthenticationInterface } from './authentication-interface'
import { canAccess } from './can-access'
import { runRules } from './screen-rules.run'

const refuse = (rejection?: unknown): EntryGuard => {
  return () => Promise.reject(rejection)
}
const screens: Record<string, EntryGuard | undefined> = {
  list: undefined,
  read: undefined,
  moved: bounce('app.read'),
  first: bounce('app.second'),
  second: bounce('app.first'),
  missing: bounce('app.nowhere'),
  private: refuse({ status: 401 }),
  stale: vi.fn<EntryGuard>().mockRejectedValueOnce({ status: 401 }),
  login: canAccess,
  broken: refuse(new HttpFailure('Server error', {} as never, 500)),
  forbidden: refuse(new HttpFailure('Forbidden', {} as never, 403)),
}

beforeAll(() => {
  router.stateService.defaultErrorHandler(() => undefined)
  registerScreen({ name: 'app', abstract: true, url: '/:languagesSlug?doBootstrap' })
  registerScreen({ name: 'app.errors', abstract: true, url: '/errors' })
  registerScreen({ name: 'app.errors.home', url: '/:errorId' })
  for (const [name, guard] of Object.entries(screens)) {
    const views = { content: () => Promise.resolve({ default: {} }) }
    registerScreen({ name: `app.${name}`, url: `/${name}`, guards: guard && { guard }, views })
  }
  runFollowScreens()
  runRules()
  syncAppFrame()
  router.urlService.listen()
})

const go = (name: string, params = {}) =>
  router.stateService.go(`app.${name}`, params).catch(() => undefined)
const screen = () => currentScreen.value.name
const { params } = router.globals

beforeEach(async () => {
  vi.restoreAllMocks()
  await go('list', { languagesSlug: 'en' })
})

it('replaces the requested screen in the history on a redirect, so that Back skips it', async () => {
  await go('moved')
  expect(screen()).toBe('app.read')
  history.back()
  await expect.poll(screen).toBe('app.list')

  location.hash = '#/en/moved'
  await expect.poll(screen).toBe('app.read')
  history.back()
  await expect.poll(screen).toBe('app.list')
})

it.each([
  ['first', 'unknown'],
  ['missing', 'state-not-found'],
])(
  'shows the error screen for a redirect loop or a missing state (state "%s", error "%s")',
  async (name, errorId) => {
    await go(name)
    expect(currentScreen.value).toMatchObject({ name: 'app.errors.home', params: { errorId } })
  },
)

it('reloads the tenant if a screen is opened with `doBootstrap`, and opens the screen even if that fails', async () => {
  const bootstrap = vi.spyOn(Data(), 'bootstrap')
  bootstrap.mockImplementationOnce(async (params = {}) => {
    params.languagesSlug = 'nl'
    throw { error: 'HUB_IS_NOT_DEFINED' }
  })
  await go('list', { doBootstrap: true })
  expect(bootstrap).toHaveBeenCalledOnce()
  expect(params).toMatchObject({ languagesSlug: 'nl', doBootstrap: undefined })
})

it('waits for a token refresh, and drops the transition if the user opens another screen meanwhile', async () => {
  const callLogIn = vi
    .spyOn(AuthenticationInterface(), 'callLogIn')
    .mockResolvedValue({ hasFailed: false })
  let refreshed = () => {}
  const refresh = new Promise<void>((resolve) => (refreshed = resolve))
  vi.spyOn(Authentication(), 'isRefreshing')
    .mockReturnValueOnce(refresh)
    .mockReturnValueOnce(refresh)

  const first = go('private')
  await expect.poll(() => scope.state.toState.name).toBe('app.private')
  await go('read')
  refreshed()
  await first
  expect(screen()).toBe('app.read')
  expect(callLogIn).not.toHaveBeenCalled()

  await go('private')
  expect(callLogIn).toHaveBeenCalledOnce()
  expect(callLogIn.mock.lastCall?.[0]).toMatchObject(['app.private', {}, { reload: true }])
})

it('runs the entry guards of a screen again with the new session token if the old one had expired', async () => {
  vi.spyOn(Authentication(), 'getToken').mockReturnValue('token')
  await go('stale')
  expect(screen()).toBe('app.stale')
  // If the guards refuse the new token too, an error is shown: a redirect to the sign-in screen would
  // cause a loop.
  await go('private')
  expect(screen()).toBe('app.errors.home')
})

it('redirects a signed-in user from the sign-in screen to the screen or URL that they came for', async () => {
  vi.spyOn(Authentication(), 'getToken').mockReturnValue('token')
  Authentication().setReturnState('inState', '/en/read')
  await go('login')
  await expect.poll(screen).toBe('app.read')
})

it.each([
  ['broken', 'FEEDBACK_UNKNOWN_ERROR'],
  ['forbidden', 'FEEDBACK_ACCESS_DENIED'],
])(
  'stays on the current screen and shows an error if a guard fails (state "%s", error "%s")',
  async (name, text) => {
    const tell = vi.spyOn(FeedbackNotifications(), 'error')
    location.hash = `#/en/${name}`
    await expect.poll(() => tell.mock.calls).toEqual([[text]])
    expect(location.hash).toBe('#/en/list')
    expect(scope.state.changing).toBe(false)
    expect(screen()).toBe('app.list')
  },
)
