import { SETTINGS_CONSTANTS } from '@/_core/config/settings-constants'
import type { UserProfile } from '@/_core/profile/profile'

/** The button that leads to a missing field of the profile: its label, and the screen that it opens. */
interface CallToAction {
  label: string
  state: string
  params?: { imageType: number }
}

const onMainForm: CallToAction = {
  label: 'COMPLETE_YOUR_PROFILE',
  state: 'app.settings.profile.main.home',
}
const onBiography: CallToAction = {
  label: 'COMPLETE_YOUR_BIOGRAPHY',
  state: 'app.settings.profile.biography.home',
}
const onPicture: CallToAction = {
  label: 'UPLOAD_YOUR_AVATAR',
  state: 'app.settings.images.home',
  params: { imageType: SETTINGS_CONSTANTS.imageTypeAvatar },
}

const field = (name: keyof UserProfile, weight: number, action = onMainForm) => ({
  name,
  weight,
  action,
  label: `PROFILE_COMPLETENESS_${name.toUpperCase()}_LABEL`,
})

/**
 * The fields of a complete profile, with their weights in percent. The user sees a button for the first field
 * that is missing.
 */
const profileFields = [
  field('avatar', 10, onPicture),
  field('firstname', 15),
  field('lastname', 15),
  field('biography', 10, onBiography),
  field('birthday', 10),
  field('gender', 10),
  field('country', 15),
  field('timezone', 15),
]

export type Completeness = ReturnType<typeof measureCompleteness>

export function measureCompleteness(profile: UserProfile) {
  // Only undefined and empty fields of the profile count as missing. Fields that are null do not.
  const missing = profileFields.filter(
    ({ name }) => profile[name] === undefined || profile[name] === '',
  )
  return {
    missing,
    percent: missing.reduce((rest, { weight }) => rest - weight, 100),
    action: missing[0]?.action ?? onMainForm,
  }
}
