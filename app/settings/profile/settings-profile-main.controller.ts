import { SETTINGS_CONSTANTS } from '@/_core/config/settings-constants'
import { HttpOrvaneProfile } from '@/_core/profile/http-orvane-profile'
import { Profile } from '@/_core/profile/profile'
import { useProfileForm } from './profile-form'

export const SettingsProfileMainController = () =>
  useProfileForm({
    title: 'SETTINGS.PROFILE.MAIN.TITLE',
    savedText: 'FEEDBACK_PROFILE_GENERAL_SUCCESS',
    getDefinitions,
    send: (changes) => Profile().saveChangesThrough(HttpOrvaneProfile().update, changes),
  })

/** The names of countries and time zones are in English, whatever the language of the app is. */
async function getDefinitions() {
  const { main } = SETTINGS_CONSTANTS.fields.profile
  const { country, timezone } = HttpOrvaneProfile().enumerator
  const [countries, timezones] = await Promise.all([country('en'), timezone('en')])
  return {
    ...main,
    country: {
      ...main.country,
      values: countries.data.map(({ isoCode, label }) => ({
        value: isoCode,
        label: label || isoCode,
      })),
    },
    timezone: {
      ...main.timezone,
      values: timezones.data.map(({ key, value }) => ({ value: key, label: value || key })),
    },
  }
}
