import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { resetServices } from '../../kernel/service'
import { FeedbackNotifications } from './feedback-notifications'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  resetServices()
})

const shown = () => FeedbackNotifications().notifications.map(({ type, body }) => [type, body])

it('hides each banner after its own display time', () => {
  FeedbackNotifications().success('SAVED')
  vi.advanceTimersByTime(1000)
  FeedbackNotifications().error('LOST')
  vi.advanceTimersByTime(1499)
  expect(shown()).toEqual([
    ['success', 'SAVED'],
    ['danger', 'LOST'],
  ])
  vi.advanceTimersByTime(1)
  expect(shown()).toEqual([['danger', 'LOST']])
  vi.advanceTimersByTime(1000)
  expect(shown()).toEqual([])
})

it('shows no banner if a service sent no text', () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  FeedbackNotifications().error(undefined as never)
  expect(shown()).toEqual([])
  expect(log).toHaveBeenCalledWith('"Error" Notification ERROR: Missing param "message".')
})
