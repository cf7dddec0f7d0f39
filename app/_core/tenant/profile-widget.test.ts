// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { ENVIRONMENT } from '../config/environment'
import { sendLanguageToProfileWidget } from './profile-widget'

it('sends the latest language to the profile widget once `window.orvanePw` exists, and to no other origin', () => {
  vi.useFakeTimers()
  for (const language of ['nl', 'fr']) sendLanguageToProfileWidget(language)
  vi.advanceTimersByTime(5000)

  const postMessage = vi.fn()
  window.orvanePw = { postMessage }
  vi.runAllTimers()
  expect(postMessage.mock.calls).toEqual([['i18n:updateLanguage:fr', ENVIRONMENT.api.static]])
  vi.useRealTimers()
})
