import type { FieldDefinition } from '../forms/format-model'

const field = (
  label: string,
  order: number,
  type: FieldDefinition['type'],
  more?: Partial<FieldDefinition>,
): FieldDefinition => ({
  isVisible: true,
  name: `SETTINGS.PROFILE.MAIN.${label}.LABEL`,
  placeholder: `SETTINGS.PROFILE.MAIN.${label}.PLACEHOLDER`,
  order,
  type,
  required: false,
  ...more,
})

const genders = [
  { value: 'MALE', label: 'Male' },
  { value: 'FEMALE', label: 'Female' },
  { value: 'OTHER', label: 'Other' },
]

const emailFrequencies = ['ONLINE', 'DAILY', 'WEEK', 'MONTH'].map((value, order) => ({
  value,
  label: `SETTINGS.PREFERENCES.SUBSCRIPTIONS.EMAIL_FREQUENCY.OPTIONS.${value}.LABEL`,
  order,
}))

export const SETTINGS_CONSTANTS = {
  eventSettingsImageSaved: 'event-settings-image-saved',
  events: { avatarUpdated: 'profile-avatar-updated' },

  imageTypeAvatar: 1,
  imageTypeCover: 2,
  /** The size of a cropped image, by image type. An image that is no larger is not cropped. */
  imageDimensions: {
    1: { width: 512, height: 512 },
    2: { width: 960, height: 540 },
  } as Partial<Record<number, { width: number; height: number }>>,

  fields: {
    profile: {
      main: {
        firstname: field('FIRST_NAME', 0, 'text', { required: true }),
        lastname: field('LAST_NAME', 1, 'text', { required: true }),
        birthday: field('BIRTHDAY', 2, 'date'),
        gender: field('GENDER', 3, 'select', { values: genders }),
        country: field('COUNTRY', 4, 'select'),
        timezone: field('TIMEZONE', 5, 'select'),
      },
      biography: { biography: field('BIOGRAPHY', 0, 'textarea') },
    },
  },

  subscriptions: {
    email: {
      enabled: true,
      label: 'SETTINGS.PREFERENCES.SUBSCRIPTIONS.EMAIL.LABEL',
      type: 'EMAIL',
      values: emailFrequencies,
    },
    mobile: {
      enabled: true,
      label: 'SETTINGS.PREFERENCES.SUBSCRIPTIONS.MOBILE.LABEL',
      type: 'ANDROID',
    },
  },

  contacts: {
    types: { mobile: 'MOBILE', email: 'EMAIL' },
    typeLabels: { MOBILE: 'SETTINGS.CONTACTS.TYPE.MOBILE', EMAIL: 'SETTINGS.CONTACTS.TYPE.EMAIL' },
  },
} as const
