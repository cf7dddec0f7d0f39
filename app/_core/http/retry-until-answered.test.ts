import { expect, it, vi } from 'vitest'
import { createLifetime } from '../kernel/lifetime'
import { retryUntilAnswered } from './retry-until-answered'

it('retries a failed request at growing intervals until a service responds, and stops when the session ends', async () => {
  vi.useFakeTimers()
  const asked: number[] = []
  const start = Date.now()
  const answers = (failures: number) => async () => {
    asked.push((Date.now() - start) / 1000)
    if (asked.length <= failures) throw new Error('No answer')
    return 'told'
  }

  const told = retryUntilAnswered(answers(6), createLifetime())
  await vi.advanceTimersByTimeAsync(130_000)
  expect(await told).toBe('told')
  expect(asked).toEqual([0, 2, 6, 14, 30, 62, 126])

  asked.length = 0
  const session = createLifetime()
  const nothing = retryUntilAnswered(answers(6), session)
  session.end()
  await vi.advanceTimersByTimeAsync(120_000)
  expect(await nothing).toBeUndefined()
  expect(asked).toHaveLength(1)
  vi.useRealTimers()
})
