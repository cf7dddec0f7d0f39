// @vitest-environment jsdom
import { afterEach, expect, it, vi } from 'vitest'
import { http } from '../http/client'
import { saveInBrowser } from './save-in-browser'

afterEach(() => void vi.useRealTimers())

it('takes as long as a file needs, but gives up one of which nothing comes', async () => {
  vi.useFakeTimers()
  const get = vi.spyOn(http, 'get').mockReturnValue(new Promise(() => {}))
  void saveInBrowser('certificate.pdf', 'https://files.example.org/55/view')
  const { signal, onDownloadProgress } = get.mock.lastCall![1]!

  vi.advanceTimersByTime(25_000)
  onDownloadProgress!({ loaded: 1 } as never)
  vi.advanceTimersByTime(25_000)
  expect(signal?.aborted).toBe(false)
  vi.advanceTimersByTime(5000)
  expect(signal?.aborted).toBe(true)
})
