import { service } from '../kernel/service'
import type { ProfileContact } from '../profile/profile-contacts'
import { AppModal } from '../ui/app-modal'

/** Lets the user add a contact of a type. Rejects when the user cancels. */
export const SettingsProfileContactsEditModal = service('SettingsProfileContactsEditModal', () =>
  AppModal().fromTemplateUrl<ProfileContact['type'], unknown>(
    () => import('./settings.profile.contacts.edit-modal.unplaced.vue'),
  ),
)
