/*
 * Changes the profile, picture and preferences of a member through the settings screens, and
 * checks both what the app shows and what the platform has stored. Most tests sign in first and
 * reach a screen with `openSettings`, while others open its address directly. `choosePicture`
 * makes the image files in the browser, so their sizes are known exactly and serve to tell an
 * original from a cropped copy. Tests that read `platform.records` see the effect of a save, and
 * those that read `requestsTo` see what was sent.
 */
import type { Page } from '@playwright/test'
import { gate } from '../platform/requests.ts'
import { button, chooseFile, link, open, tap } from './controls.ts'
import { as, openAs, signIn, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

const openTab = (page: Page) => page.locator('nav.tabs button').last().click()
const portrait = (page: Page) => page.locator('.profile-card__avatar img')

/**
 * Clicks the rows one after the other, since each link is on the screen that the former one
 * opened. Without rows, it only opens the settings themselves. It relies on the settings being
 * behind the last button of the tab bar.
 */
async function openSettings(page: Page, ...rows: string[]) {
  await openTab(page)
  for (const row of rows) await link(page, row).click()
}

/**
 * Draws an empty canvas of the given size and exports it as a JPEG data URL. The part after the
 * comma is the base64 text of the file, which is then offered to the file chooser.
 */
async function choosePicture(page: Page, width: number, height: number) {
  const address = await page.evaluate(
    (size) => Object.assign(document.createElement('canvas'), size).toDataURL('image/jpeg'),
    { width, height },
  )
  const buffer = Buffer.from(address.split(',')[1]!, 'base64')
  await chooseFile(button(page, 'Gallery'), { name: 'Holiday.jpg', mimeType: 'image/jpeg', buffer })
  // Waits until the preview has the new picture. When a test chooses two pictures in a row, their
  // widths must differ, as 400 and 1024 do, or the old preview would satisfy this.
  await expect(page.getByRole('img', { name: 'Avatar' })).toHaveJSProperty('naturalWidth', width)
}

test.describe('the profile settings save the selected birthday in a time zone east of UTC', () => {
  test.use({ timezoneId: 'Europe/Brussels' })

  test('a member changes name and birthday, and cannot save without a first name', async ({
    page,
    platform,
  }) => {
    // `Object.assign` changes the platform's own record and returns it, so `noor` shows the saved
    // values at the end of the test.
    const noor = Object.assign(platform.records.people[0]!, { country: 'XK' })
    await startSignedIn(page)
    await openSettings(page, 'Profile', 'Main Information')
    await page.getByLabel('First Name').fill('')
    await page.getByLabel('Last Name').fill('Peeters')
    await tap(page, 'Save')
    await expect(
      page.getByRole('dialog').getByText('First Name is a required information'),
    ).toBeVisible()
    const [refused] = platform.requestsTo('PUT /profile/v2')
    // The request is sent even with an empty first name. The untouched birthday must go back
    // exactly as it was stored, not converted to midnight in Brussels.
    expect(refused?.body).toMatchObject({ birthday: '1991-04-12T00:00:00Z', country: 'XK' })
    await tap(page, 'Ok')

    await page.getByLabel('First Name').fill('Nora')
    await page.getByRole('textbox', { name: 'Birthday' }).click()
    await page.getByRole('button', { name: 'April 20' }).click()
    await expect(page.getByRole('textbox', { name: 'Birthday' })).toHaveValue('04/20/1991')

    // Simulate an expired access token when the profile is saved. The form must keep its values while the app
    // refreshes the token.
    platform.answer('PUT /profile/v2', { status: 401, times: 1 })
    await tap(page, 'Save')
    await tap(page, 'Ok')
    // Nothing is filled in between the two saves, so the second one sends what the form still
    // holds.
    await tap(page, 'Save')
    await expect(page.getByText('Profile Information saved successfully!')).toBeVisible()
    // Midnight on 20 April in Brussels is 22:00 UTC on 19 April, because summer time is two hours
    // ahead. The stored date is therefore a day earlier than the selected one.
    expect(noor).toMatchObject({ birthday: '1991-04-19T22:00:00.000Z', country: 'XK' })

    await openSettings(page)
    await expect(link(page, /^Nora Peeters/)).toBeVisible()
    await page.reload()
    await expect(link(page, /^Nora Peeters/)).toBeVisible()
  })
})

test.describe('the profile settings save the selected birthday in a time zone west of UTC', () => {
  test.use({ timezoneId: 'America/Chicago' })

  test('a birthday is stored as local midnight, and shown in the date format of the language', async ({
    page,
    platform,
  }) => {
    await open(page, 'settings/profile/main')
    await signIn(page)
    await page.getByRole('textbox', { name: 'Birthday' }).click()
    await page.getByRole('button', { name: 'April 20' }).click()
    await expect(page.getByRole('textbox', { name: 'Birthday' })).toHaveValue('04/20/1991')
    await tap(page, 'Save')
    // Summer time in Chicago is five hours behind UTC, so local midnight on 20 April is 05:00 UTC
    // on the same day.
    await expect.poll(() => platform.records.people[0]!.birthday).toBe('1991-04-20T05:00:00.000Z')

    platform.records.people[0]!.defaultLanguage = 'nl'
    await page.reload()
    await expect(page.getByRole('textbox', { name: 'Geboortedatum' })).toHaveValue('20-04-1991')
  })
})

test('a cropped profile picture is shown in the settings, also after a change of language', async ({
  page,
  platform,
}) => {
  await startSignedIn(page)
  await openSettings(page, 'Avatar')
  await choosePicture(page, 400, 300)
  // A picture of 400 by 300 gets no button for cropping, while the one of 1024 by 768 does.
  await expect(button(page, 'Crop')).toBeHidden()
  await choosePicture(page, 1024, 768)
  await tap(page, 'Crop')
  await tap(page, 'Choose')
  await tap(page, 'Save')
  await expect(page.getByText('Avatar saved')).toBeVisible()
  const [stored] = platform.requestsTo('POST /files/v2/files')
  expect([stored?.query.get('path'), stored?.body]).toMatchObject([
    'CavoraAvatar',
    { filename: 'Avatar.png' },
  ])

  await openSettings(page)
  // The chosen picture was 1024 wide, so a width of 512 shows that the cropped copy is displayed
  // and not the original.
  await expect(portrait(page)).toHaveJSProperty('naturalWidth', 512)
  await link(page, 'Preferences').click()
  await page.getByLabel('App Language').selectOption('Français')
  await expect(page).toHaveURL(/\/fr\/settings\/preferences$/)
  await openSettings(page)
  await expect(portrait(page)).toHaveJSProperty('naturalWidth', 512)
})

test('a member can crop the current profile picture later, and cannot set a cover picture', async ({
  page,
  platform,
}) => {
  await openAs(page, 'Noor', 'settings/images/2')
  await expect(page.getByText('Not Available')).toBeVisible()
  await link(page, 'Avatar').click()
  await choosePicture(page, 513, 1026)
  await tap(page, 'Save')
  await expect(page.getByText('Avatar saved')).toBeVisible()

  await openSettings(page)
  await expect(portrait(page)).toHaveJSProperty('naturalHeight', 1026)
  const { width, height } = (await portrait(page).boundingBox())!
  // The picture was saved uncropped at 513 by 1026, yet its box on the screen must be square.
  expect(height).toBe(width)
  await link(page, 'Avatar').click()
  await tap(page, 'Crop')
  await tap(page, 'Choose')
  await tap(page, 'Save')
  const names = () => platform.requestsTo('POST /files/v2/files').map(({ body }) => body)
  // `names` reads the log again at each attempt. The comparison also checks the length of the
  // list, so there must be exactly two uploads.
  await expect.poll(names).toMatchObject([{ filename: 'Avatar.png' }, { filename: 'Avatar.png' }])
})

test('a member turns e-mails off, and the next user sees their own preferences', async ({
  page,
  platform,
}) => {
  const mails = page.getByRole('switch', { name: 'Email' })
  const phones = () => platform.records.subscriptions.filter(({ type }) => type === 'ANDROID')
  await startSignedIn(page, as('tomas'))
  await openSettings(page, 'Preferences')

  // Delay the error response to the changed email preference until the app has rendered the screen again. The
  // switch for emails must then return to the stored value.
  const { until, release } = gate()
  platform.answer('PUT /not/v2/settings', { status: 500, until, times: 1 })
  // Marks the switch that is on the screen now. Once no element has this id, the app has replaced
  // the switch while the response was still held, and only then is the error released.
  await mails.evaluate((drawn) => (drawn.id = 'before'))
  await mails.click()
  await expect(page.locator('#before')).toHaveCount(0)
  release()
  await tap(page, 'Ok')
  await expect(mails).toBeChecked()

  await mails.click()
  await expect(page.getByText('Your changes were successfully saved!')).toBeVisible()
  await expect.poll(() => platform.records.subscriptions[1]?.enabled).toBe(false)
  await page.getByLabel('App Language').selectOption('Nederlands (nl-be)')
  await expect(page).toHaveURL(/\/nl-be\/settings\/preferences$/)
  // From here the labels are in Dutch, so the controls are found by their ids instead of their
  // names.
  await expect(page.locator('#app-language')).toHaveValue('nl-be')
  await expect(page.locator('#subscription_EMAIL')).not.toBeChecked()
  await page.locator('#app-language').selectOption('English')
  await expect(page).toHaveURL(/\/en\/settings\/preferences$/)
  // The two Android subscriptions must still differ, so a save that gave both the same value would
  // fail here.
  expect(phones().map(({ enabled }) => enabled)).toEqual([false, true])

  await openSettings(page)
  await tap(page, 'Log out')
  await button(page, 'Login').first().click()
  await signIn(page)
  await openSettings(page, 'Preferences')
  // The previous user turned e-mails off on this device. A switch that is on shows that nothing of
  // that choice carried over.
  await expect(mails).toBeChecked()
})

test('the forms of the profile settings cannot be saved until the profile has loaded', async ({
  page,
  platform,
}) => {
  platform.answer('GET /profile/v3', { status: 500 })
  await open(page, 'settings/profile/biography')
  await signIn(page)
  await expect(button(page, 'Try Again')).toBeVisible()
  await expect(button(page, 'Save')).toBeHidden()

  // Empties the list of planned answers in place, which ends the lasting error for the profile, so
  // that the next attempt can succeed.
  platform.answers.length = 0
  await tap(page, 'Try Again')
  await page.getByRole('textbox', { name: 'About You' }).fill('Bakes on Sundays.')
  await tap(page, 'Save')
  await expect(page.getByText('Your data was saved successfully!')).toBeVisible()
  // The first name is checked too, because saving the biography must not erase the other fields of
  // the profile.
  expect(platform.records.people[0]).toMatchObject({
    firstname: 'Noor',
    biography: 'Bakes on Sundays.',
  })
})

test('the card for an incomplete profile links to the missing parts, and counts those that were saved', async ({
  page,
}) => {
  await startSignedIn(page)
  await expect(page.getByText('Your profile is 75% complete')).toBeVisible()
  await link(page, 'Complete Your Biography').click()
  await page.getByRole('textbox', { name: 'About You' }).fill('Bakes on Sundays.')
  await tap(page, 'Save')
  await expect(page.getByText('Your data was saved successfully!')).toBeVisible()

  await tap(page, 'Back')
  // The biography counts for 10 points, so 75 becomes 85, and the card moves on to the next
  // missing part.
  await expect(page.getByText('Your profile is 85% complete')).toBeVisible()
  await link(page, 'Complete Your Profile').click()
  await expect(page.getByLabel('Timezone')).toBeVisible()
})
