import { service } from '../kernel/service'
import type { ProfileContact } from '../profile/profile-contacts'
import { AppModal } from '../ui/app-modal'

/** A dialog in which the user adds a contact of the given type. */
export const SettingsProfileContactsEditModal = service('SettingsProfileContactsEditModal', () =>
  AppModal().fromTemplateUrl<ProfileContact['type'], unknown>(
    () => import('./settings.profile.contacts.edit-modal.unplaced.vue'),
  ),
)
