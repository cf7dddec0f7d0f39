// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { ENVIRONMENT } from '../config/environment'
import { tellProfileWidget } from './profile-widget'

it('waits for the widget, and sends only the latest language, to its own origin only', () => {
  vi.useFakeTimers()
  for (const language of ['nl', 'fr']) tellProfileWidget(language)
  vi.advanceTimersByTime(5000)

  const postMessage = vi.fn()
  window.orvanePw = { postMessage }
  vi.runAllTimers()
  expect(postMessage.mock.calls).toEqual([['i18n:updateLanguage:fr', ENVIRONMENT.api.static]])
  vi.useRealTimers()
})
