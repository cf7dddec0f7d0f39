import { open } from './controls.ts'
import { menuButton } from './landing.ts'
import { openAs } from './sign-in.ts'
import { expect, test } from './test.ts'

const logIn = { en: 'Login', fr: 'Se connecter', nl: 'Aanmelden' }

test.describe('on a phone that is set to Dutch, the app starts in Dutch if it can load the translations', () => {
  test.use({ locale: 'nl-BE' })

  test('the texts of the app and the hub are in Dutch until the visitor chooses another language', async ({
    page,
    platform,
  }) => {
    await page.goto('/')
    await expect(page.getByRole('button', { name: logIn.nl }).first()).toBeVisible()
    await expect(page.getByRole('heading')).toHaveText(platform.records.hubContents.nl!.title!)
    await expect(page.locator('html')).toHaveAttribute('lang', 'nl')
    await expect(page).toHaveURL(/#\/demo\/be\/nl\//)
    const [hub] = platform.requestsTo('GET /qln/v1/instance')
    expect(hub?.headers).toMatchObject({ 'x-orvn-language': 'nl', 'accept-language': 'nl' })

    await page.goto('/?again#/demo/be/nl/introduction/welcome?language=fr')
    await expect(page.getByRole('button', { name: logIn.fr }).first()).toBeVisible()
    await page.goto('/')
    await expect(page.getByRole('button', { name: logIn.fr }).first()).toBeVisible()
    await expect(page).toHaveURL(/#\/demo\/be\/fr\//)
  })

  test('the app starts in English if no translations can be loaded', async ({ page, platform }) => {
    platform.answer('GET /cavora-mobile/language', { status: 503 })
    platform.answer('GET /cavora-mobile/PRODUCTION/:tag', { status: 503 })
    await page.goto('/')
    await expect(page.getByRole('button', { name: logIn.en }).first()).toBeVisible()
  })
})

test('a hub can replace texts of the app by its own', async ({ page, platform }) => {
  platform.records.hubSettings.push({ type: 'CUSTOM_TRANSLATION_KEY', value: 'ravelinde' })
  platform.records.translations['en/ravelinde'] = { LOGIN: 'Come in' }
  await page.goto('/')
  await expect(page.getByRole('button', { name: 'Come in' }).first()).toBeVisible()
})

test('a link that signs in another member opens its screen in the language of that member', async ({
  page,
  platform,
}) => {
  platform.records.people.find(({ firstname }) => firstname === 'Noor')!.defaultLanguage = 'nl'
  await openAs(page, 'Tomas', 'feed')
  await expect(menuButton(page)).toBeVisible()
  await openAs(page, 'Noor', 'settings/profile/main')
  await expect(page).toHaveURL(/\/demo\/be\/nl\/settings\/profile\/main/)
  await expect(page.getByLabel('Voornaam')).toHaveValue('Noor')
})

test('a member whose language is "fr" finds "fr-be" chosen in a hub that offers only that kind of French', async ({
  page,
  platform,
}) => {
  platform.records.hubLanguages = ['nl-BE', 'fr-BE']
  platform.records.people.find(({ firstname }) => firstname === 'Noor')!.defaultLanguage = 'fr'
  await openAs(page, 'Noor', 'settings/preferences')
  await expect(page.locator('#app-language')).toHaveValue('fr-be')
  await open(page, 'pages/discover')
  await expect(page.getByRole('combobox').last()).toHaveValue('fr-be')
})
