// @vitest-environment jsdom
import { afterEach, expect, it, vi } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { SETTINGS_CONSTANTS } from '../config/settings-constants'
import { resetServices } from '../kernel/service'
import { endSession } from '../session/session-lifetime'
import { SettingsImage } from './settings-image'

const platform = usePlatform()
afterEach(() => {
  vi.unstubAllGlobals()
  resetServices()
})

it('sends no photo of a member who has left while it was made a PNG', async () => {
  await platform.signIn()
  // The phone gives up on it, and so the photo would go as it is.
  vi.stubGlobal('createImageBitmap', async () => {
    // Ends the session in the middle of the conversion and then fails it, so that the upload
    // continues for a member who is already gone.
    endSession()
    throw new Error('Too large')
  })
  const file = new File(['photo'], 'me.jpg', { type: 'image/jpeg' })
  // Counted after the sign-in, whose own requests must not matter. The same count at the end
  // proves that the upload sent nothing.
  const asked = platform.requests.length

  const type = SETTINGS_CONSTANTS.imageTypeAvatar
  const upload = SettingsImage().upload({ type, file, isCroppable: true })
  await expect(upload).rejects.toMatchObject({ name: 'AbortError' })
  expect(platform.requests).toHaveLength(asked)
})
