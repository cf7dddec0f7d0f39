/*
 * Loads the user's contacts in groups as soon as the screen opens, and lets the view add, verify
 * and remove them. Loading, verifying and removing go through `work`, which sets `isWorking` and
 * turns a failure into a message. Adding is left to a dialog, and the groups are loaded again once
 * it confirms.
 */
import { ref } from 'vue'
import { Countries } from '../countries/countries'
import { translate } from '../i18n/translate'
import { useLifetime } from '../kernel/lifetime'
import { Profile } from '../profile/profile'
import type { ContactGroup, ProfileContact } from '../profile/profile-contacts'
import { currentSession } from '../session/session-lifetime'
import { AppToast } from '../ui/app-toast'
import { alertFailure } from './alert-failure'
import { SettingsProfileContactsEditModal } from './settings.profile.contacts.edit-modal'
import { SettingsProfile } from './settings-profile'

/** The user's e-mail addresses and mobile numbers. No screen lists them yet. */
export function SettingsProfileContactsController() {
  // Taken at setup, so that a failure that arrives after the user has signed out is not shown to
  // the next one.
  const session = currentSession()
  const loads = useLifetime()
  const groups = ref<(ContactGroup & { isPrimaryVerified: boolean })[]>([])
  const isWorking = ref(false)

  // Never passes on a failure of the task, so callers can ignore the result. A task that fails
  // stops at that point, and its success message is skipped.
  async function work(task: () => Promise<void>) {
    isWorking.value = true
    await task().catch((failure) => alertFailure(failure, session))
    isWorking.value = false
  }

  const getGroupedContacts = () =>
    work(async () => {
      const load = loads.renew()
      const found = await Profile().getGroupedContacts()
      // Drops an answer whose load is over, so that it can't overwrite the groups of a newer one.
      if (load.isOver) return
      // A group counts as verified if one contact is both primary and verified. A verified
      // secondary address is not enough, and a group without contacts gives false.
      groups.value = found.map((group) => ({
        ...group,
        isPrimaryVerified: group.contacts.some(({ primary, verified }) => primary && verified),
      }))
    })
  void getGroupedContacts()

  return {
    contactTypes: SettingsProfile().getContactTypes(),
    countries: Countries().getMainCountries(),
    groups,
    isWorking,
    getGroupedContacts,

    // Cancelling rejects the promise of the dialog. That is a normal way to close it, so it is
    // swallowed and nothing is reloaded.
    openSettingsProfileContactsEditModal: (type: ProfileContact['type']) =>
      SettingsProfileContactsEditModal()
        .open(type)
        .then(getGroupedContacts, () => undefined),

    remove: (contact: ProfileContact) =>
      work(async () => {
        await Profile().removeContact(contact)
        await AppToast().show(translate('SETTINGS.PREFERENCES.CONTACTS.REMOVE_SUCCESS'))
      }),

    verify: (contact: ProfileContact) =>
      work(async () => {
        await Profile().verifyContact(contact)
        const type = contact.type.toUpperCase()
        await AppToast().show(translate(`SETTINGS.PREFERENCES.CONTACTS.${type}.VERIFYING`))
      }),
  }
}
