import { menuButton } from './landing.ts'
import { openAs } from './sign-in.ts'
import { expect, test } from './test.ts'

const logIn = { en: 'Login', fr: 'Se connecter', nl: 'Aanmelden' }

test.describe('on a Dutch phone', () => {
  test.use({ locale: 'nl-BE' })

  test('a visitor reads app and hub in Dutch, until they choose otherwise', async ({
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

  test('the app starts in English when nobody has its texts', async ({ page, platform }) => {
    platform.answer('GET /cavora-mobile/language', { status: 503 })
    platform.answer('GET /cavora-mobile/PRODUCTION/:tag', { status: 503 })
    await page.goto('/')
    await expect(page.getByRole('button', { name: logIn.en }).first()).toBeVisible()
  })
})

test('a hub has its own words', async ({ page, platform }) => {
  platform.records.hubSettings.push({ type: 'CUSTOM_TRANSLATION_KEY', value: 'ravelinde' })
  platform.records.translations['en/ravelinde'] = { LOGIN: 'Come in' }
  await page.goto('/')
  await expect(page.getByRole('button', { name: 'Come in' }).first()).toBeVisible()
})

test('a link into the open app leads where it says, in the language of who comes by it', async ({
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
