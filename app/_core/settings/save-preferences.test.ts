// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { I18n } from '../i18n/i18n'
import { resetServices } from '../kernel/service'
import { shownBanners } from '../ui/feedback-notifications/feedback-notifications.testing'
import { Popup } from '../ui/popup'
import { saveProfileAndUpdateSubscriptions } from './save-preferences'

const platform = usePlatform()
const updateLanguage = vi.fn()
const alertError = vi.fn()

// The two mocks are shared by the tests below. `mockClear` empties their recorded calls and
// returns the same mock, so each test counts from zero.
beforeEach(async () => {
  await platform.signIn()
  I18n.replace({ updateLanguage: updateLanguage.mockClear() })
  Popup.replace({ alertError: alertError.mockClear() })
})
afterEach(resetServices)

it('saves the later language if the user chooses two in quick succession', async () => {
  // Only the first save is delayed, by 50 ms, so the answer for `nl` would come after the one for
  // `fr` if nothing kept the two in order.
  platform.answer('PUT /profile/v3/41', { delay: 50, times: 1 })
  // `map` also passes an index and the array, which the function ignores because it takes one
  // parameter.
  await Promise.all(['nl', 'fr'].map(saveProfileAndUpdateSubscriptions))
  expect(updateLanguage.mock.lastCall).toEqual(['fr', true])
  expect(platform.records.people[0]!.defaultLanguage).toBe('fr')
})

// The two requests fail independently. A failed profile save leaves the language alone, while a
// failed save of the switches still changes it. If the switches can't even be loaded, that is not
// shown to a user who chose a language, so the last row expects success. In the first row the
// saved language is null, and the requested `nl` is used instead.
it.each([
  [
    'PUT /profile/v3/41',
    { status: 200, body: { id: 41, defaultLanguage: null } },
    [['nl', true]],
    0,
  ],
  ['PUT /profile/v3/41', { status: 500 }, [], 1],
  ['GET /profile/v3', { status: 500 }, [], 1],
  ['PUT /not/v2/settings', { status: 500 }, [['nl', true]], 1],
  ['GET /not/v2/settings', { status: 500 }, [['nl', true]], 0],
] as const)(
  'if %s responds with %j, the language changes are %j and the number of error boxes is %d',
  async (request, answer, changes, boxes) => {
    platform.answer(request, answer)
    await saveProfileAndUpdateSubscriptions('nl')
    expect(updateLanguage.mock.calls).toEqual(changes)
    expect(alertError).toHaveBeenCalledTimes(boxes)
    expect(shownBanners()).toEqual(boxes ? [] : ['FEEDBACK_PREFERENCES_SUCCESS'])
  },
)

it.each([
  ['one message if the reason is the same', 'TOO_LATE', 1],
  ['two messages if the reasons differ', 'NOT_NOW', 2],
])('if both requests for the preferences fail, shows %s', async (_, response, boxes) => {
  platform.answer('PUT /profile/v3/41', { status: 400, body: { response: 'TOO_LATE' } })
  platform.answer('PUT /not/v2/settings', { status: 400, body: { response } })
  // Without a language, the switches are saved without being loaded first, so both PUT requests
  // are sent and both fail.
  await saveProfileAndUpdateSubscriptions()
  expect(alertError).toHaveBeenCalledTimes(boxes)
})

it.each([
  ['a refused request', 422, /check the information/],
  ['a server error', 500, /in a few minutes/],
] as const)(
  'suggests what to do after %s for which the service gives no reason',
  async (_, status, text) => {
    // The `message` in the body does not count as a reason to show, so the box falls back to a
    // general text that depends on the kind of failure.
    platform.answer('PUT /profile/v3/41', { status, body: { message: 'Too long' } })
    await saveProfileAndUpdateSubscriptions('nl')
    expect(alertError).toHaveBeenCalledWith({ response: expect.stringMatching(text) })
  },
)
