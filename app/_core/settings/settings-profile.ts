import { SETTINGS_CONSTANTS } from '../config/settings-constants'
import { formatModel, formatPayload } from '../forms/format-model'
import { service } from '../kernel/service'

const { types, typeLabels } = SETTINGS_CONSTANTS.contacts

/** Converts a profile for the fields of its forms, and back. */
export const SettingsProfile = service('SettingsProfile', () => ({
  formatModel,
  formatPayload,
  /** Returns the types of contacts that a member can add, each with the translation key of its `name`. */
  getContactTypes: () => Object.values(types).map((id) => ({ id, name: typeLabels[id] })),
}))
