import { open } from './controls.ts'
import { withAnimationsAndPrefetch, expect, test } from './test.ts'

const picture = 'http://images.localhost:8100/710/view'

test.use(withAnimationsAndPrefetch)

test.use({ hasTouch: true })
test.beforeEach(async ({ page, platform }) => {
  platform.records.pages[0]!.content.content = `
    <span view-file="{id: 9512}" files="[{id: 9512}, {id: 9511}]">What to do when somebody chokes</span>
    <span view-file="514" primary-api="CAVORA">Poison line</span>
    <img zoom-view="${picture}" src="${picture}" alt="The academy">`
  await open(page, 'pages/about')
})

test('a hub page can open stored files and files of the library', async ({ page, platform }) => {
  platform.answer('GET /files/v1/9512', { status: 503, times: 2 })
  // Remove the type from the record of a library file. The file must still open, because the page says that
  // it is in the library.
  Object.assign(
    platform.records.library.find(({ id }) => id === 514)!,
    { type: undefined },
  )
  const way = page.getByRole('button', { name: 'What to do' })
  await way.click()
  await expect(page.getByText('experiencing instability')).toBeVisible()
  await way.click()
  const dialog = page.getByRole('dialog', { name: 'sheet-9512' })
  await expect(dialog.getByText('Download')).toBeVisible()
  await dialog.getByRole('button', { name: 'Next' }).click()
  await expect(page.getByText('sheet-9511')).toBeVisible()
  await dialog.getByRole('button', { name: 'Close' }).click()
  await page.getByRole('button', { name: 'Poison line' }).click()
  await expect(page.getByRole('link', { name: 'Go To External Link' })).toBeVisible()
})

test('a double tap enlarges a picture and makes it smaller again, and it cannot be dragged off the screen', async ({
  page,
}) => {
  await page.getByRole('button', { name: 'The academy' }).tap()
  const shown = page.getByRole('dialog').getByRole('img', { name: 'The academy' })
  const width = async () => Math.round((await shown.boundingBox())!.width)
  await expect(shown).toBeVisible()
  const full = await width()
  // Simulate the double tap by events that a script in the page creates. On a busy machine, two taps by
  // Playwright are too far apart to count as a double tap.
  const tapTwice = () =>
    shown.evaluate((picture) => {
      const tap = { isPrimary: true, bubbles: true, clientX: 150, clientY: 300 }
      for (const event of ['pointerdown', 'pointerup', 'pointerdown', 'pointerup'])
        picture.dispatchEvent(new PointerEvent(event, tap))
    })
  await tapTwice()
  await expect.poll(width).toBe(3 * full)

  for (const start of [60, 61]) {
    await page.mouse.move(start, 300)
    await page.mouse.down()
    await page.mouse.move(start + 300, 300, { steps: 4 })
    await page.mouse.up()
  }
  await expect.poll(async () => Math.round((await shown.boundingBox())!.x)).toBe(0)

  await tapTwice()
  await expect.poll(width).toBe(full)
})
