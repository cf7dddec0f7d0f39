/*
 * Lists the settings views to render, each with its inputs, the texts it has to show and a control
 * to try. Rows that need a certain state replace a service in `prepare`. The contact dialog has
 * two rows, one for each type of contact.
 */
import { vi } from 'vitest'
import { Profile } from '../profile/profile'
import { Authentication } from '../session/authentication'
import { row } from '../ui/unplaced-row.testing'
import General from './settings.general.mobile.unplaced.vue'
import ContactDialog from './settings.profile.contacts.edit-modal.unplaced.vue'
import ProfileMenu from './settings.profile.mobile.unplaced.vue'

const logOut = vi.fn()
const handle = { confirm: vi.fn(), cancel: vi.fn() }
/**
 * A profile with a known country, from which the dialog selects Japan by itself. The dial code
 * `+81` in the row below depends on it.
 */
const livesInJapan = () => Profile.replace({ get: async () => ({ id: 41, country: 'JP' }) })

export default [
  row(General, {
    inputs: {},
    slots: { card: () => 'Noor Claessens', version: () => 'Version 2' },
    prepare: () => Authentication.replace({ logOut }),
    shows: ['Settings', 'Noor Claessens', 'Preferences', 'Profile', 'Version 2'],
    control: { name: 'Log out', calls: logOut, with: [] },
  }),
  row(ProfileMenu, {
    inputs: {},
    shows: ['Profile', 'Main Information', 'About You'],
    control: { name: 'Avatar', leadsTo: 'app.settings.images.home', params: { imageType: 1 } },
  }),
  row(ContactDialog, {
    inputs: { data: 'MOBILE', handle },
    prepare: livesInJapan,
    shows: ['Add Contact', 'Country Code', '+81'],
    control: { name: 'Cancel', calls: handle.cancel },
  }),
  row(ContactDialog, {
    when: 'for an e-mail address',
    inputs: { data: 'MOBILE', handle },
    prepare: livesInJapan,
    // The dialog opens for a mobile number and is then switched, so this row also checks that the
    // country field disappears.
    act: (user) => user.type('Type', 'Email'),
    shows: ['Email'],
    hides: ['Country Code'],
  }),
]
