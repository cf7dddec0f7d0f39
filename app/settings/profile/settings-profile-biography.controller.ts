import { SETTINGS_CONSTANTS } from '@/_core/config/settings-constants'
import { Profile } from '@/_core/profile/profile'
import { useProfileForm } from './profile-form'

export const SettingsProfileBiographyController = () =>
  useProfileForm({
    title: 'SETTINGS.PROFILE.BIOGRAPHY.TITLE',
    savedText: 'FEEDBACK_PROFILE_BIOGRAPHY_SUCCESS',
    getDefinitions: () => SETTINGS_CONSTANTS.fields.profile.biography,
    send: (changes) => Profile().saveChanges(changes),
  })
