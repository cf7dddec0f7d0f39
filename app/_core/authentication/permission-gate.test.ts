import { expect, it, vi } from 'vitest'
import { scope } from '../kernel/scope'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { PermissionGate } from './permission-gate'

it('redirects users once it is known that the hub has not approved them, with a single notice for members', async () => {
  vi.useFakeTimers()
  const warning = vi.fn()
  FeedbackNotifications.replace({ warning })
  const ask = () =>
    PermissionGate()
      .isApproved()
      .catch((rejection: unknown) => rejection)
  const refused = { redirectTo: 'app.feed.list' }

  scope.isLogged = true
  scope.isApproved = false
  const answers = Promise.all([ask(), ask(), ask()])
  await vi.advanceTimersByTimeAsync(500)
  expect(await answers).toEqual([refused, refused, refused])
  expect(warning).toHaveBeenCalledOnce()

  scope.isLogged = false
  const visitor = ask()
  await vi.advanceTimersByTimeAsync(500)
  expect(await visitor).toEqual(refused)
  expect(warning).toHaveBeenCalledOnce()

  scope.isApproved = undefined
  const early = ask()
  await vi.advanceTimersByTimeAsync(3000)
  scope.isApproved = true
  expect(await early).toBe(true)

  scope.isApproved = undefined
  const tooEarly = ask()
  await vi.advanceTimersByTimeAsync(5000)
  expect(await tooEarly).toEqual({ error: 'HUB_NOT_KNOWN' })
  vi.useRealTimers()
})
