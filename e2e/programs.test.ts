import { startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

test('a member corrects an answer, gets the new score, and is asked before leaving', async ({
  page,
  platform,
}) => {
  test.slow()
  platform.records.projects[0]!.leavesToDevice = true
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const choose = (name: string, row = 0) => page.getByLabel(name, { exact: true }).nth(row).click()
  await startSignedIn(page)
  await page.goto('/#/demo/be/en/programs/')
  await tap('Your week in balance')
  await tap('Next')
  await page.getByRole('textbox').fill('a<b')
  await tap('Next')
  await choose('Restlessly')
  await tap('Next')
  await page.getByRole('textbox').fill('6,5')
  await tap('Next')
  await choose('Pain')
  await tap('Next')
  await page.getByRole('slider').fill('40')
  await tap('Next')
  await choose('Never')
  await choose('On some days', 1)
  await tap('Next')
  await expect(page.getByText('Your load is 40, a<b: more than')).toBeVisible()
  await tap('Previous')
  await choose('Never', 1)
  await tap('Next')
  await expect(page.getByText('Your load is 30, a<b: no more than')).toBeVisible()

  await page.evaluate(() => history.back())
  await tap('Cancel')
  await expect(page).toHaveURL(/41-balance\/run$/)
  await page.evaluate(() => history.back())
  await tap('Confirm')
  await expect(page.getByRole('heading', { name: 'Programs in progress' })).toBeVisible()
})

test('a save that fails completes nothing, and the next one does', async ({ page, platform }) => {
  await startSignedIn(page)
  await page.goto('/#/demo/be/en/programs/41-ready/run')
  platform.answer('POST /chain/v2/executions/41-ready/logs', { status: 503, times: 1 })
  const confirm = page.getByRole('button', { name: 'Confirm' })
  await confirm.click()
  await expect(page.getByRole('alert').first()).toBeVisible()
  await expect(page).toHaveURL(/\/run$/)
  await confirm.click()
  await expect(page.getByText('You have completed this program')).toBeVisible()

  await page.goto('/#/demo/be/en/programs/show/41-answered-1')
  await expect(page.getByText('Pain,Dizziness')).toBeVisible()
})

test('a code brings a programme, and a policy can be declined', async ({ page }) => {
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await startSignedIn(page)
  await page.goto('/#/demo/be/en/programs/')
  await tap('Invitation code')
  await page.getByRole('textbox').fill('BACK123')
  await tap('Send')
  await expect(page.getByRole('button', { name: 'A strong back' })).toBeVisible()

  await tap('Your answers in research')
  await page.getByLabel('Disagree').check()
  await tap('Next')
  await tap('Confirm')
  await expect(page.getByText('Thank you for letting us know')).toBeVisible()
  await tap('Confirm')
  await expect(page.getByText('You have declined this policy')).toBeVisible()
})
