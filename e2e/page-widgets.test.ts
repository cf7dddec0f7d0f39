import type { Page } from '@playwright/test'
import { button, chooseFile, fileNamed, open, tap } from './controls.ts'
import { openAs } from './sign-in.ts'
import { expect, test } from './test.ts'

const images = 'http://images.localhost:8100'

/**
 * One page shows editors an example of everything that a page can contain. Returns the headings of those
 * examples that are empty, or that contain text such as "undefined".
 */
const emptyExamples = (page: Page) =>
  page.locator('.page-markup > h3').evaluateAll((headings) =>
    headings.flatMap((heading) => {
      const example = document.createRange()
      example.setStartAfter(heading.nextElementSibling!)
      let end = heading.nextElementSibling!.nextSibling
      while (end && !/^H[23]$/.test(end.nodeName)) end = end.nextSibling
      if (end) example.setEndBefore(end)
      else example.setEndAfter(heading.parentElement!.lastChild!)
      const isOdd = /\{\{|\[object|undefined|NaN/.test(example.toString())
      return example.getBoundingClientRect().height < 16 || isOdd ? [heading.textContent] : []
    }),
  )

test('the page that shows editors what a page can contain renders all its examples, and they react to taps', async ({
  page,
}) => {
  await openAs(page, 'Noor', 'pages/what-a-page-can-do')
  await expect(page.getByRole('heading', { name: 'How a page behaves' })).toBeAttached()
  await expect.poll(() => emptyExamples(page)).toEqual([])
  expect(await page.locator('.page-markup > h3').count()).toBeGreaterThan(40)

  await expect(page.getByRole('heading', { name: 'News / Events' })).toBeVisible()
  await expect(page.getByText('The last 2 of our news.')).toBeVisible()
  const allCards = page.getByRole('link', { name: 'All that we have' })
  await expect(allCards).toHaveAttribute('href', /^#\/demo\/.+\/tags/)

  await page.getByText('A guideline', { exact: true }).click()
  await page.getByRole('dialog', { name: 'External link' }).getByText('Cancel').click()

  await tap(page, 'Choose a poster')
  const picker = page.getByRole('dialog').frameLocator('iframe')
  await picker.getByLabel('Choose a file').setInputFiles('platform/media/heart-rhythm.jpg')
  await expect(page.getByText(/^heart-rhythm/)).toBeVisible()

  // The whole button must react to taps, not only its text.
  await button(page, 'Choose content').click({ position: { x: 2, y: 2 } })
  await expect(page.getByRole('dialog')).toBeVisible()
})

test('the pictures on a page are requested in the size of their containers', async ({
  page,
  platform,
}) => {
  const sized = `${images}/710/view?width={{ thumborWidth }}&height={{ thumborHeight }}`
  platform.records.pages[0]!.content.content = `
    <div thumbor-size style="width: 200px; height: 100px"><img src="${sized}" alt="{{ hub.slug }}"></div>
    <div thumbor-size style="width: 120px"><img src="${sized}" alt="Small"></div>
    <div style="width: 300px">
      <ratio-cover breakpoint="480" mobile-image-id="710" mobile-ratio="3:2" web-image-id="700" web-ratio="3:1"></ratio-cover>
      <ratio-cover breakpoint="480" mobile-ratio="3:2" web-image-id="700" web-ratio="3:1"></ratio-cover>
    </div>`
  await open(page, 'pages/about')

  const pictures = page.locator('.page-markup img')
  await expect
    .poll(() => pictures.evaluateAll((all) => all.map((one) => one.getAttribute('src'))))
    .toEqual([
      `${images}/710/view?width=200&height=100`,
      `${images}/710/view?width=120&height=640`,
      `${images}/710/view?height=200&smart=true&width=300`,
      `${images}/700/view?height=100&smart=true&width=300`,
    ])
  await expect(pictures.first()).toHaveAttribute('alt', 'demo')
})

test('a page can have buttons to choose a file and to download one', async ({ page, platform }) => {
  platform.records.pages[0]!.content.content = `
    <button files-selection="{type: 'IMAGE'}" after-selection="chosen = files">Choose</button>
    <p>Chosen: {{ chosen[0].extension }}{{ chosen.status }}</p>
    <files-download file-id="9512"></files-download>`
  await open(page, 'pages/about')
  await expect(page.locator('span > button', { hasText: 'Choose' })).toBeVisible()

  for (const [name, told] of Object.entries({ 'me.png': '.png', 'me.exe': '0' })) {
    await chooseFile(page.getByRole('button', { name: 'Choose' }), fileNamed(name))
    await expect(page.getByText(`Chosen: ${told}`)).toBeVisible()
  }

  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: 'Download' }).click()
  expect((await download).url()).toContain('/files/v1/9512/view?download=true')
})

test('a link to a file on a hub page opens another file once the page names that one', async ({
  page,
  platform,
}) => {
  platform.records.pages[0]!.content.content = `
    <button files-selection="{type: 'IMAGE'}" after-selection="chosen = files">Choose</button>
    <span view-file="chosen ? 9511 : 9512">The sheet</span>`
  await open(page, 'pages/about')
  for (const name of ['sheet-9512', 'sheet-9511']) {
    await page.getByRole('button', { name: 'The sheet' }).click()
    const dialog = page.getByRole('dialog', { name })
    await dialog.getByRole('button', { name: 'Close' }).click()
    await expect(dialog).toBeHidden()
    await chooseFile(page.getByRole('button', { name: 'Choose' }), fileNamed('me.png'))
  }
})

test('a hub page can arrange the parts of an exam in its own layout', async ({
  page,
  platform,
}) => {
  const question = "{id: 1, type: 'OPEN_TEXT', content: {title: 'Why?'}}"
  const topic = "{isActivated: true, content: {title: 'Reasoning'}}"
  platform.answer('GET /qln/v1/course/:course/step/:step/exam/instance/:id', {
    status: 200,
    body: { id: 5, status: 'READY' },
  })
  platform.records.pages[0]!.content.content = `
    <mex-foot></mex-foot>
    <module-exam hide-default course="{id: 12}"
      step="{id: 1209, type: 'EXAM', instancies: [{id: 5, status: 'READY'}], submissions: [${question}], evaluations: [${topic}]}">
      <mex-tabs-content type="EVALUATION_TOPICS"></mex-tabs-content>
      <mex-question></mex-question><mex-review></mex-review><mex-foot-nav></mex-foot-nav>
    </module-exam>`
  await openAs(page, 'Noor', 'pages/about')

  await expect(page.getByRole('heading', { name: 'Reasoning' })).toBeVisible()
  await expect(page.locator('summary')).toHaveText(/1 -\s*Why\?/)
  await page.getByRole('button', { name: 'Start Exam' }).click()
  await expect(page.getByRole('heading', { name: 'Why?' })).toBeVisible()
  await expect(page.getByRole('heading', { name: 'Reasoning' })).toBeHidden()
  await expect(page.getByRole('navigation', { name: 'Questions' })).toBeHidden()
})

test('a course step that is listed on a hub page opens in its course', async ({
  page,
  platform,
}) => {
  platform.records.pages[0]!.content.content =
    '<cavora-steps-list course="courses[0]"></cavora-steps-list>'
  await openAs(page, 'Noor', 'pages/about')
  await page.getByRole('button', { name: 'Your own safety' }).click()
  await expect(page).toHaveURL(/\/first-aid\/classroom\/\d+$/)
  await expect(page.getByRole('heading', { name: 'Your own safety' })).toBeVisible()
})
