// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { useField } from '../forms/field'
import { resetServices } from '../kernel/service'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { Popup } from '../ui/popup'
import { profileValidateEmail } from './contact-rules'
import { SettingsProfileContactsController } from './settings.profile.contacts.controller'
import { SettingsProfileContactsEditModal } from './settings.profile.contacts.edit-modal'
import { SettingsProfileContactsEditModalController } from './settings.profile.contacts.edit-modal.controller'

const platform = usePlatform()
beforeEach(() => platform.signIn())
afterEach(resetServices)

/** Replaces the view of the dialog: simulates a user who types a number and saves it. */
function typeNumber(text: string) {
  // The promise stands for the open dialog: `confirm` resolves it and `cancel` rejects it, which
  // the list controller takes as a dialog closed without a new contact.
  return new Promise((confirm, cancel) => {
    const handle = { confirm, cancel }
    const { country, number, form } = SettingsProfileContactsEditModalController({
      data: 'MOBILE',
      handle,
    })
    async function type() {
      // The country arrives with the profile, and the number is checked against it. Typing earlier
      // would make a valid national number fail.
      await expect.poll(() => country.value).toBeTruthy()
      number.entry = text
      // The check for numbers already in use is asynchronous, so `error` is not final before it
      // has finished.
      await expect.poll(() => number.isChecking).toBe(false)
      await (number.error ? cancel() : form.submit())
    }
    void type()
  })
}

it('adds, verifies and removes a contact', async () => {
  const alertError = vi.fn()
  Popup.replace({ alertError })
  const vm = SettingsProfileContactsController()
  // The first number is too short for Belgium, so it ends in `cancel` and adds nothing. The second
  // is valid and is saved, which is why a single mobile contact is expected below.
  for (const text of ['470', '470 12 34 56']) {
    SettingsProfileContactsEditModal.replace({ open: () => typeNumber(text) })
    await vm.openSettingsProfileContactsEditModal('MOBILE')
  }
  expect(vm.groups.value).toMatchObject([
    { type: 'EMAIL', isPrimaryVerified: true },
    {
      isPrimaryVerified: false,
      contacts: [{ value: '470 12 34 56', prefixValue: '32', iso2: 'be' }],
    },
  ])

  const [email, mobile] = vm.groups.value.flatMap(({ contacts }) => contacts)
  await vm.verify(mobile!)
  expect(platform.records.contacts.at(-1)).toMatchObject({ id: mobile!.id, verified: true })
  await vm.remove(mobile!)
  // The service refuses to remove the primary address. `work` catches that failure, so this call
  // still resolves, the address stays as the one remaining contact, and no third "removed" or
  // other success message follows.
  await vm.remove(email!)
  expect(platform.records.contacts.filter(({ personId }) => personId === 41)).toHaveLength(1)
  expect(alertError.mock.calls).toMatchObject([[{ response: 'CONTACT_IS_PRIMARY' }]])
  expect(FeedbackNotifications().notifications.map(({ body }) => body)).toEqual([
    'Contact added with success!',
    'You will receive an SMS to verify your contact.',
    'Contact removed with success!',
  ])
})

// The three outcomes of `isUnused`: an address in use makes the rule false and gives `check`, an
// unused one passes, and a failed request rejects and gives `unchecked`.
it.each([
  [{ status: 200, body: { exists: true } }, 'check'],
  [{ status: 200, body: {} }, undefined],
  [{ status: 500 }, 'unchecked'],
] as const)('after the response %j, an e-mail field has the error %s', async (answer, error) => {
  platform.answer('GET /profile/v3/exists', answer)
  const email = useField('ward@example.org', profileValidateEmail)
  await vi.waitUntil(() => !email.isChecking)
  expect(email.error).toBe(error)
})
