// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ENVIRONMENT } from '../config/environment'
import { useService } from '../data/for-tests'
import { http } from '../http/client'
import { transport } from '../http/transport'
import { announce, listen } from '../kernel/events'
import { useLifetime } from '../kernel/lifetime'
import { scope } from '../kernel/scope'
import { resetServices } from '../kernel/service'
import { Authentication } from './authentication'
import { fetchCipher } from './pass-phrase-cipher'
import { currentSession, setUserFields, sessionService } from './session-lifetime'
import { createSessionStorage } from './session-storage'

await fetchCipher()

const service = useService()
const signIn = (access_token: string) => Authentication().processLogIn({ access_token })
const news = `${ENVIRONMENT.api.cavoraV2}/hubs/demo/news/`

beforeEach(() => signIn('first'))
afterEach(() => {
  Authentication().logOut()
  resetServices()
  vi.useRealTimers()
})

it.each<[string, boolean, () => void]>([
  ['a log-out', true, () => Authentication().logOut()],
  ['the sign-in of another user', true, () => signIn('second')],
  ['a token refresh', false, () => Authentication().refreshToken({ access_token: 'fresh' })],
  ['reading the stored session again', false, () => Authentication().init()],
  [
    'the sign-in of another user in another browser window',
    true,
    () => {
      createSessionStorage(() => 'cavora').setTokenStorage({ access_token: 'second' })
      Authentication().init()
    },
  ],
])("after %s, the lifetime of the user's session has ended: %s", (_, isOver, act) => {
  const session = currentSession()
  act()
  expect([session.isOver, currentSession().isOver]).toEqual([isOver, false])
})

it('creates a new instance of a user service for each user, and ends the listeners of the last one', () => {
  const heard = vi.fn()
  const Notes = sessionService('Notes', () => {
    listen('bootstrap:completed', heard)
    return { lifetime: useLifetime() }
  })
  for (const next of ['second', 'third']) {
    const before = Notes()
    signIn(next)
    expect([before.lifetime.isOver, Notes().lifetime.isOver]).toEqual([true, false])
  }
  announce('bootstrap:completed')
  expect(heard).toHaveBeenCalledOnce()
})

it("resets the user's fields in the shared state after each session, even if they were set twice", () => {
  scope.isEvaluator = false
  for (const next of ['second', 'third']) {
    setUserFields({ isEvaluator: true })
    setUserFields({ isEvaluator: true, permissions: ['HUB_CONTENT'] })
    signIn(next)
    expect([scope.isEvaluator, scope.permissions]).toEqual([false, undefined])
  }
})

it.each([200, 401])(
  'cancels a request if its response, with the status %i, arrives in the session of the next user',
  async (status) => {
    service.answer = { status }
    const { send } = transport
    transport.send = (request) => {
      signIn('second')
      return send(request)
    }
    await expect(http.get(news)).rejects.toMatchObject({ isCancelled: true, status: undefined })
    expect(Authentication().getToken()).toBe('second')
  },
)

it('does not retry a request in the session of the next user', async () => {
  vi.useFakeTimers()
  service.answer = { status: 503 }
  const outcome = http.post(news, [{}], { hasRetry: true }).catch((failure) => failure)
  await vi.advanceTimersByTimeAsync(500)
  signIn('second')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await outcome).toMatchObject({ isCancelled: true })
  expect(service.seen).toHaveLength(1)
})
